namespace Brimquaver.Enemies;

// Raising frozen statues: on the shaman's own ground, at a distance, and never next to another statue.
public partial class NPCWinterShaman
{
    /// <summary>Height above the ground at which a statue spawns before snapping down.</summary>
    const float _kStatueLift = 1f;

    static readonly FRange _kStatueCastRange = new(3.8f, 7f);

    /// <summary>Size of the area that must be free of other statues.</summary>
    static readonly Vector2 _kStatueClearance = new(5f, 4f);

    readonly UpdateBool _uRaiseStatue = new(4f);

    public bool TryRaiseStatue()
    {
        bool isRightFirst = URandom.Is;
        return IsAlive && _currentGround is { } ground && (TryRaiseStatueOn(ground, isRightFirst) || TryRaiseStatueOn(ground, !isRightFirst));
    }

    public bool TryRaiseStatueAt(Vector2 point)
    {
        Box area = Box.Around(point, _kStatueClearance.X, _kStatueClearance.Y);
        List<NPC> near = LevelController.I?.GetNpcsInBox(new VectorBox(point, 2f * _kStatueClearance)) ?? [];
        if (near.Exists(npc => npc is NPCFrozenStatue && npc.Physics!.Collider.Bounds.Overlaps(area)))
        {
            return false;
        }
        Cast(AnimType.CAST_UP, () => RaiseStatue(point), _kRestTime);
        return true;
    }

    bool TryRaiseStatueOn(LevelGround ground, bool isRight)
    {
        Vector2 pos = Center();
        float toEdge = isRight ? ground.RightWalkEdge().X - pos.X : pos.X - ground.LeftWalkEdge().X;
        float distance = MathF.Min(toEdge, _kStatueCastRange.Random);
        if (distance <= _kStatueCastRange.min || !TryRaiseStatueAt(ground.MagnetToGround(pos + isRight.HVector(distance), width: 0f)))
        {
            return false;
        }
        IsMovingRight = isRight;
        return true;
    }

    static void RaiseStatue(Vector2 point)
    {
        string address = CreateNPCObjectMeta(LevelObjectType.NPC_FROZEN_STATUE)!.GetLevelPath();
        NPCFrozenStatue statue = Template.Find(address)!.Make(position: point.GetAddY(_kStatueLift)).Get<NPCFrozenStatue>()!;
        statue.StartLogic();
        statue.AnimateRaise();
    }
}
