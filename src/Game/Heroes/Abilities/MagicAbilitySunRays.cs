namespace Brimquaver.Heroes;

/// <summary>The hero raises the sun, and a ray flies to all enemies in sight. Those who stand together share one.</summary>
public sealed class MagicAbilitySunRays : Magic
{
    /// <summary>How far out of sight they may be, both sides together.</summary>
    const float _kMargin = 1.5f;

    /// <summary>Rays keep the distance of two of these cells.</summary>
    const float _kCellSize = 0.7f;

    /// <summary>How much of the cooldown comes back when there was nobody.</summary>
    const float _kRefund = 0.9f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 10f)];

    EffectRenderer _prefVisuals = null!;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    public static bool HasTargets() => FindTargets().Count > 0;

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        List<NPC> targets = FindTargets();
        HashSet<(int X, int Y)> taken = [];
        foreach (NPC target in targets)
        {
            if (TryTakePlace(target.Center(), taken))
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
        Delay(1f, Sleep);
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

    /// <summary>Takes the cells around the place, and answers whether all of them were free.</summary>
    static bool TryTakePlace(Vector2 pos, HashSet<(int X, int Y)> taken)
    {
        (int x, int y) = ((pos.X / _kCellSize).Round(), (pos.Y / _kCellSize).Round());
        bool isFree = true;
        for (int i = 0; i < 9; i++)
        {
            isFree &= taken.Add((x + i % 3 - 1, y + i / 3 - 1));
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
