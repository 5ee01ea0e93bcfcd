namespace Brimquaver.Enemies;

/// <summary>The two floors of the Mirror Sands, by the heights of their surfaces. The upper one is a ceiling.</summary>
readonly struct MirrorFloors(LevelLayoutEndlessFloor first, LevelLayoutEndlessFloor last)
{
    public float Bot => MathF.Min(first.GetPhysicsFloorYPos(), last.GetPhysicsFloorYPos());

    public float Top => MathF.Max(first.GetPhysicsFloorYPos(), last.GetPhysicsFloorYPos());

    public float FartherFrom(float height) => MathF.Abs(Top - height) > MathF.Abs(Bot - height) ? Top : Bot;

    /// <summary>Null in a level that doesn't have both.</summary>
    public static MirrorFloors? Find()
    {
        List<LevelGround>? grounds = LevelController.I?.visibleGrounds;
        return grounds?.Find(IsFloor) is LevelLayoutEndlessFloor first && grounds.FindLast(IsFloor) is LevelLayoutEndlessFloor last && first != last
            ? new MirrorFloors(first, last)
            : null;
    }

    static bool IsFloor(LevelGround ground) => ground.prefType == LevelObjectType.MIRRORED_SANDS_LAYOUT_FLOOR;
}
