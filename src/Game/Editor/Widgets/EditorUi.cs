using static Engine.Ui.Spot;

namespace Brimquaver.Editor;

/// <summary>Builders for the controls that the editor's panels and the level list share.</summary>
static class EditorUi
{
    /// <summary>A small button that shows only a sign of icons/signs.svg.</summary>
    public static Button SignButton(this Rect parent, ButtonKind kind, string sign, Spot spot, Action does)
    {
        return parent.Button(kind, spot with { Size = new Vector2(84f, 80f) }, icon: $"icons/signs.svg#{sign}", does: does);
    }

    /// <summary>A card that lights up under the mouse. The caller fills its content.</summary>
    public static T Card<T>(this Rect parent, Spot spot, string part = "card") where T : Button, new()
    {
        Kit kit = UserInterface.Current.Kit;
        Rect rect = parent.Place(spot, typeof(T).Name);
        rect.GameObject.Add<Shade>().CatchesPointers = true;
        Image face = rect.Picture($"card.svg#{part}", Fill(), cornerScale: 0.45f);
        return rect.GameObject.Add<T>(button =>
        {
            button.Look = new ButtonLook(face.Picture, Kit.Cream, Hovered: kit.Find("card.svg#card_on"));
            button.Face = face;
            button.Content = face.Rect;
            button.SquashPower = 0.06f;
        });
    }

    /// <summary>Tabs whose icons are content addresses instead of pictures of the interface kit.</summary>
    public static RadioGroup ArtTabs(this Rect parent, float height, Spot spot, params (string Icon, string Text)[] tabs)
    {
        RadioGroup group = parent.Tabs(height, spot, [.. tabs.Select(static tab => ("", tab.Text))]);
        foreach ((ToggleButton tab, (string icon, _)) in group.Toggles.Zip(tabs))
        {
            tab.Padding = new Edges(height * 0.36f, height * 0.1f, height * 0.5f, 0f);
            tab.Content.Art(icon, Next(height * 0.7f, height * 0.7f)).Transform.SiblingIndex = 0;
        }
        // Applies the new padding.
        group.Chosen = 0;
        return group;
    }

    /// <summary>Activates the first items of a pool and deactivates the rest. Missing items are created from their index.</summary>
    public static void ShowFirst<T>(this List<T> pool, int count, Func<int, T> create) where T : Component
    {
        while (pool.Count < count)
        {
            pool.Add(create(pool.Count));
        }
        for (int i = 0; i < pool.Count; i++)
        {
            pool[i].GameObject.SetActive(i < count);
        }
    }
}
