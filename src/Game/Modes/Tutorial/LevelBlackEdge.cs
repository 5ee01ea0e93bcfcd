namespace Brimquaver.Modes;

/// <summary>A solid wall of darkness that bounds an open level. It extends to the right of its position.</summary>
public sealed class LevelBlackEdge : Visual
{
    /// <summary>Width of the gradient on the inner side, in world units.</summary>
    const float _kFade = 5f;
    const float _kHeight = 60f;
    const float _kWidth = 30f;

    static readonly Color _kNight = Color.Parse("#07061a");

    public override void Draw(Batch batch)
    {
        Color clear = _kNight.Faded(0f);
        ReadOnlySpan<MeshPoint> points =
        [
            At(-_kFade, 1f, clear), At(0f, 1f, _kNight), At(0f, -1f, _kNight), At(-_kFade, -1f, clear),
            At(0f, 1f, _kNight), At(_kWidth, 1f, _kNight), At(_kWidth, -1f, _kNight), At(0f, -1f, _kNight),
        ];
        batch.DrawQuads(null, points, Transform.ToWorldMatrix);
    }

    static MeshPoint At(float x, float side, Color color) => new(new Vector2(x, side * _kHeight / 2f), Vector2.Zero, color);

    [Template(AddressLib.World_EDGE.levelBlackEdge)]
    static void Build(GameObject edge)
    {
        edge.Layer = GValues.layerIDGround;
        edge.Add<Collider>().Shape = Shape.Box(new Vector2(2f, _kHeight), new Vector2(0.5f, 0f));
        GValues.sLayerForeground.AssignTo(edge.Add<LevelBlackEdge>(), 0);
    }
}
