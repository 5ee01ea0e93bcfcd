namespace Brimquaver.Enemies;

/// <summary>Adds the ice sprites of the Frozen Frenzy to magic templates.</summary>
static class FrostDrawings
{
    /// <param name="part">The sprite's file and part within this world's objects, such as "icicle.svg#icicle".</param>
    public static SpriteRenderer AddFrostDrawing(this GameObject parent, string part, float scale = 1f)
    {
        SpriteRenderer drawing = parent.AddChild(part).Add<SpriteRenderer>();
        drawing.Sprite = $"enemies/frozen-frenzy/objects/{part}";
        drawing.Transform.LocalScale = new Vector2(scale);
        GValues.sLayerSpellsFg.AssignTo(drawing, 1);
        return drawing;
    }
}
