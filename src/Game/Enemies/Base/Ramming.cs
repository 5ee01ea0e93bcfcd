namespace Brimquaver.Enemies;

/// <summary>What happens to a hero who is in the way of something heavy.</summary>
public static class Ramming
{
    static readonly Vector2 _kPower = new(19f, 14f);

    /// <summary>Hurts him and throws him aside.</summary>
    public static void Ram(this NPC enemy, Hero hero, int dmg)
    {
        Vector2 way = hero.Center() - enemy.Center();
        Vector2 side = way.IsZero() ? Vector2.UnitY : Vector2.Normalize(way);
        hero.Physics!.AddWallHit(side, instantly: true);
        hero.Physics.AddForce(side * _kPower, isSelfLimited: true);
        LevelController.DealDmg(hero, enemy, enemy.Center(), hero.Center(), dmg, VFXHitEffect.EffectColor.PURPLE);
    }
}
