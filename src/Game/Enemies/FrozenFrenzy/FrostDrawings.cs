namespace Brimquaver.Enemies;

/// <summary>The things of ice that are drawn by hand, for the templates of magics.</summary>
static class FrostDrawings
{
    /// <param name="part">A drawing among the objects of this world and its part: "icicle.svg#icicle".</param>
    public static SpriteRenderer AddFrostDrawing(this GameObject parent, string part, float scale = 1f)
    {
        SpriteRenderer drawing = parent.AddChild(part).Add<SpriteRenderer>();
        drawing.Sprite = $"enemies/frozen-frenzy/objects/{part}";
        drawing.Transform.LocalScale = new Vector2(scale);
        GValues.sLayerSpellsFg.AssignTo(drawing, 1);
        return drawing;
    }
}
