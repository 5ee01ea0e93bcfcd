namespace Brimquaver.Enemies;

/// <summary>The collision of a heavy, moving enemy with the hero.</summary>
public static class Ramming
{
    static readonly Vector2 _kPower = new(19f, 14f);

    /// <summary>Damages the hero and knocks the hero away from the enemy.</summary>
    public static void Ram(this NPC enemy, Hero hero, int dmg)
    {
        Vector2 way = hero.Center() - enemy.Center();
        Vector2 side = way.IsZero() ? Vector2.UnitY : Vector2.Normalize(way);
        hero.Physics!.AddWallHit(side, instantly: true);
        hero.Physics.AddForce(side * _kPower, isSelfLimited: true);
        LevelController.DealDmg(hero, enemy, enemy.Center(), hero.Center(), dmg, VFXHitEffect.EffectColor.PURPLE);
    }
}
