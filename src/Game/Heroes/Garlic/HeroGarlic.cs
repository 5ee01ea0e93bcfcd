namespace Brimquaver.Heroes;

/// <summary>A hero who shoots lingering clouds of gas. His omega attack lays seven of them.</summary>
public sealed class HeroGarlic : HeroKind
{
    /// <summary>Speed multiplier of enemies in gas. It doesn't stack across clouds.</summary>
    readonly Float _cloudSpeedMult = new(0.9f);

    readonly Dictionary<Unit, HashSet<MagicGarlicAttack>> _cloudedEnemies = [];

    /// <summary>The clouds that are still dealing damage.</summary>
    public HashSet<MagicGarlicAttack> clouds { get; } = [];

    public void AddEnemyInCloud(Unit enemy, MagicGarlicAttack cloud)
    {
        HashSet<MagicGarlicAttack> around = _cloudedEnemies.AddOrGet(enemy);
        around.Add(cloud);
        if (around.Count == 1)
        {
            enemy.GroundMSComp.Add(_cloudSpeedMult, ValueComp.OpType.MULT, shouldUpdate: true);
            enemy.AirMSComp.Add(_cloudSpeedMult, ValueComp.OpType.MULT, shouldUpdate: true);
        }
    }

    public void RemoveEnemyFromCloud(Unit enemy, MagicGarlicAttack cloud)
    {
        if (_cloudedEnemies.TryGetValue(enemy, out HashSet<MagicGarlicAttack>? around) && around.Remove(cloud) && around.Count == 0)
        {
            enemy.GroundMSComp.Remove(_cloudSpeedMult, shouldUpdate: true);
            enemy.AirMSComp.Remove(_cloudSpeedMult, shouldUpdate: true);
            _cloudedEnemies.Remove(enemy);
        }
    }

    protected override void PrepareMagicAttack(Magic magic, Vector2 targetPos, bool isOmega)
    {
        // His clouds cover more of a tall enemy from its middle than from the part beside him.
        ((MagicGarlicAttack)magic).SetLaunchData(prefMuzzle.Position, attackAim?.Target.Position ?? targetPos, isOmega);
    }
}
