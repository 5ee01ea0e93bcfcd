namespace Brimquaver.Heroes;

/// <summary>He shoots clouds of gas that stay and sting. An omega attack lays seven of them.</summary>
public sealed class HeroGarlic : HeroKind
{
    /// <summary>Enemies in gas are so much slower, in however many clouds they stand.</summary>
    readonly Float _cloudSpeedMult = new(0.9f);

    readonly Dictionary<Unit, HashSet<MagicGarlicAttack>> _cloudedEnemies = [];

    /// <summary>Those that still sting.</summary>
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
        ((MagicGarlicAttack)magic).SetLaunchData(prefMuzzle.Position, targetPos, isOmega);
    }
}
