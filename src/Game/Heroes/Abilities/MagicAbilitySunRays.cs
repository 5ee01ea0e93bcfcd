namespace Brimquaver.Heroes;

/// <summary>The sun rays ability: fires a ray at every enemy on screen. Enemies that are close together share one ray.</summary>
public sealed class MagicAbilitySunRays : Magic
{
    /// <summary>Added to the view's width and height when looking for targets.</summary>
    const float _kMargin = 1.5f;

    /// <summary>Cell size of the grid that keeps rays apart.</summary>
    const float _kCellSize = 0.7f;

    /// <summary>Fraction of the cooldown refunded if there were no targets.</summary>
    const float _kRefund = 0.9f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 10f)];

    EffectRenderer _prefVisuals = null!;

    readonly HashSet<(int X, int Y)> _takenCells = [];

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    public static bool HasTargets() => FindTargets().Count > 0;

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        List<NPC> targets = FindTargets();
        _takenCells.Clear();
        foreach (NPC target in targets)
        {
            if (TryTakePlace(target.Center()))
            {
                Magic ray = MagicControl.I!.Prepare(AddressLib.Level.Hero.magicAbilitySunRays_Ray, ownerGo, ownerUnit!.Center(), spell);
                ray.Execute(new ExecuteParams(spell!.ability!.dmg) { vValue = target.Center() });
            }
        }
        if (targets.Count == 0)
        {
            spell?.Tick(_kRefund * spell.CooldownLeft);
        }
        Get<TransformMagnet>()!.prefTarget = ownerGo?.Transform;
        _prefVisuals.Play();
        SleepAfter(1f);
    }

    static List<NPC> FindTargets()
    {
        if (LevelCamera.I is not { } camera || LevelController.I is not { } level)
        {
            return [];
        }
        VectorBox box = new(camera.box.Center(), camera.box.Size() + new Vector2(_kMargin));
        return level.GetNpcsInBox(box).FindAll(static npc => npc.CanDamage());
    }

    /// <summary>Marks the 3x3 cells around a position as taken. Returns true if all were free.</summary>
    bool TryTakePlace(Vector2 pos)
    {
        (int x, int y) = ((pos.X / _kCellSize).Round(), (pos.Y / _kCellSize).Round());
        bool isFree = true;
        for (int i = 0; i < 9; i++)
        {
            isFree &= _takenCells.Add((x + i % 3 - 1, y + i / 3 - 1));
        }
        return isFree;
    }

    [Template("Assets/Prefabs/Level/Effects/Heroes/Abilities/MagicAbility SunRays")]
    static void Build(GameObject root)
    {
        root.Add<TransformMagnet>();
        MagicAbilitySunRays magic = root.Add<MagicAbilitySunRays>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefVisuals = root.AddEffect("sun_rays");
    }
}
