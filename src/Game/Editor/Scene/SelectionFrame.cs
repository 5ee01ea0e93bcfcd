using RectangleF = System.Drawing.RectangleF;

namespace Brimquaver.Editor;

/// <summary>Draws the frame around the selected object. Its corners keep their size on screen at every zoom.</summary>
public sealed class SelectionFrame : Visual
{
    /// <summary>Canvas units for each unit of the drawing.</summary>
    const float _kCornerScale = 0.6f;

    Picture _picture = null!;

    /// <summary>Null hides the frame.</summary>
    public LevelObject? Target { get; set; }

    public override void Draw(Batch batch)
    {
        if (!Target.Exists())
        {
            return;
        }
        RectangleF rect = Target.GetMMFrameRect();
        float scale = WorldView.Current.MainCamera.View.Height / UserInterface.Height * _kCornerScale;
        Box box = new(rect.X / scale, rect.Y / scale, (rect.X + rect.Width) / scale, (rect.Y + rect.Height) / scale);
        batch.DrawNineSlice(_picture, box, Matrix3x2.CreateScale(scale), Color.White);
    }

    [Template(AddressLib.Level.MapMaker.selectionArea)]
    static void Build(GameObject area)
    {
        SelectionFrame frame = area.Add<SelectionFrame>();
        frame._picture = AddressManager.I.GetSprite("ui/selection.svg#frame")!;
        frame.SortingLayer = (byte)GValues.sLayerForeground.layerOrder;
    }
}
