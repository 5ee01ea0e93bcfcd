namespace Brimquaver.Heroes;

/// <summary>A hero whose dragon breathes fire. Her omega attack is a long-range fireball that explodes into spinning jets.</summary>
public sealed class HeroDraxie : HeroKind
{
    /// <summary>The active jets, oldest first. The dragon aims along the oldest.</summary>
    public List<MagicDraxieAttack> fireAttacks { get; } = [];

    protected override void OnFixedStep()
    {
        base.OnFixedStep();
        // The fireball has a longer range than the jets.
        autoSpellRadar?.SetRange(IsManiaReady ? 2f * MagicDraxieAttack.kRange : MagicDraxieAttack.kRange);
    }

    protected override void PrepareMagicAttack(Magic magic, Vector2 targetPos, bool isOmega)
    {
        ((MagicDraxieAttack)magic).PrepareData(isOmega ? 0 : MagicDraxieAttack.kMinWaveCount, targetPos, this);
        if (isOmega)
        {
            ThrowFireball(targetPos);
        }
    }

    void ThrowFireball(Vector2 targetPos)
    {
        (int main, int secondary) = data!.GetDmg();

        // From the unboosted values: boosted ones are rounded, and their quotient can drop by one.
        (int baseMain, int baseSecondary) = data.meta.BaseDmg(data.level);
        Magic magic = MagicControl.I!.Prepare(AddressLib.Level.Hero.magicDraxieManiaFireball, GameObject, Transform.Position);
        ((MagicDraxieManiaBullet)magic).PrepareData(targetPos, baseMain == 0 ? 0 : baseSecondary / baseMain, main);
        magic.Execute((1.5f * secondary).FloorToInt());
    }
}
