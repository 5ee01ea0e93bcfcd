namespace Brimquaver.Enemies;

/// <summary>The surface heights of the Mirror Sands' floor and ceiling.</summary>
readonly struct MirrorFloors(LevelLayoutEndlessFloor first, LevelLayoutEndlessFloor last)
{
    public float Bot => MathF.Min(first.GetPhysicsFloorYPos(), last.GetPhysicsFloorYPos());

    public float Top => MathF.Max(first.GetPhysicsFloorYPos(), last.GetPhysicsFloorYPos());

    public float FartherFrom(float height) => MathF.Abs(Top - height) > MathF.Abs(Bot - height) ? Top : Bot;

    /// <summary>Returns the current level's floors, or null unless it has both.</summary>
    public static MirrorFloors? Find()
    {
        List<LevelGround>? grounds = LevelController.I?.visibleGrounds;
        return grounds?.Find(IsFloor) is LevelLayoutEndlessFloor first && grounds.FindLast(IsFloor) is LevelLayoutEndlessFloor last && first != last
            ? new MirrorFloors(first, last)
            : null;
    }

    static bool IsFloor(LevelGround ground) => ground.prefType == LevelObjectType.MIRRORED_SANDS_LAYOUT_FLOOR;
}
