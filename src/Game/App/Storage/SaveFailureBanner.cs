using static Engine.Ui.Spot;

namespace Brimquaver.App;

/// <summary>The warning that stays over every scene while saving fails. It takes no clicks.</summary>
public static class SaveFailureBanner
{
    public static Canvas Build(string text)
    {
        Canvas canvas = Canvas.Build("Save failure", NoticeWindow.Order + 1, page =>
        {
            Rect plate = page.Plate("toast", Bottom(24f, 1240f, 110f), 1.05f);
            plate.Bold(text, 30f, Middle(1080f, 84f));
        });
        canvas.Get<Raycaster>()!.Enabled = false;
        canvas.GameObject.SurviveSceneChanges();
        return canvas;
    }
}
