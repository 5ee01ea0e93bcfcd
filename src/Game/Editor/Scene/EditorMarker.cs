namespace Brimquaver.Editor;

/// <summary>Shows an object that is invisible in play: an icon of fixed size and, optionally, the area that the object covers.</summary>
public sealed class EditorMarker : Visual
{
    /// <summary>Icon size in world units.</summary>
    const float _kIconSize = 1.6f;
    const float _kSmallestIconSize = 0.8f;

    /// <summary>Line width as a fraction of the view height.</summary>
    const float _kLineWidth = 0.003f;

    static readonly Color _kShadow = Color.Parse("#0a2029").Faded(0.7f);

    string _prefIcon = "";
    Picture? _icon;

    /// <summary>The marked area in the object's local space. Empty for an icon alone.</summary>
    public Box Area { get; set; }

    public Color Color { get; set; }

    /// <summary>Adds a marker in the editor. In play it adds nothing and returns null.</summary>
    /// <param name="icon">A part of objects/markers.svg, or the address of a sprite.</param>
    /// <param name="size">The size of the area around the object's position, before the object's scale.</param>
    public static EditorMarker? AddTo(GameObject owner, string icon, Vector2 size = default, string color = "#ffffff")
    {
        return LevelMakerController.I == null ? null : owner.Add<EditorMarker>(marker =>
        {
            marker._prefIcon = icon.Contains('/') ? icon : $"objects/markers.svg#{icon}";
            marker.Area = Box.Around(Vector2.Zero, size.X, size.Y);
            marker.Color = Color.Parse(color);
            marker.SortingLayer = (byte)GValues.sLayerObjectsFg.layerOrder;
        });
    }

    public override void Draw(Batch batch)
    {
        Vector2 position = Transform.Position;
        float iconSize = _kIconSize;
        if (Area.Width > 0f)
        {
            Box area = new(position + Area.Min * Transform.LocalScale, position + Area.Max * Transform.LocalScale);
            float line = WorldView.Current.MainCamera.View.Height * _kLineWidth;
            batch.DrawBox(area, Color.Faded(0.16f));
            DrawOutline(batch, area, line * 2f, _kShadow);
            DrawOutline(batch, area, line, Color);
            iconSize = Math.Clamp(MathF.Max(area.Width, area.Height) * 0.8f, _kSmallestIconSize, _kIconSize);
        }
        _icon ??= AddressManager.I.GetSprite(_prefIcon)!;
        batch.Draw(_icon, position, 0f, iconSize / _icon.Drawing.Width, Color.White);
    }

    static void DrawOutline(Batch batch, Box area, float width, Color color)
    {
        float half = width / 2f;
        batch.DrawBox(new Box(area.Left - half, area.Top - half, area.Right + half, area.Top + half), color);
        batch.DrawBox(new Box(area.Left - half, area.Bottom - half, area.Right + half, area.Bottom + half), color);
        batch.DrawBox(new Box(area.Left - half, area.Bottom + half, area.Left + half, area.Top - half), color);
        batch.DrawBox(new Box(area.Right - half, area.Bottom + half, area.Right + half, area.Top - half), color);
    }
}
