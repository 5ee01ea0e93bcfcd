namespace Brimquaver.Combat;

/// <summary>Fixed places in the drawing order for what must stay visible in any fight.</summary>
public static class DrawOrder
{
    /// <summary>Higher than any order that the front spell layer reaches during a level.</summary>
    const int _kHero = 1_000_000;

    /// <summary>Draws the hero in front of all effects, magics and damage numbers.</summary>
    public static void PutHero(ISorted figure) => Put(figure, GValues.sLayerSpellsFg, _kHero);

    /// <summary>Draws a visual that is attached to the hero just in front of the hero.</summary>
    public static void PutOnHero(ISorted visual) => Put(visual, GValues.sLayerSpellsFg, _kHero + 1);

    /// <summary>Draws a boss's bar in front of all damage numbers.</summary>
    public static void PutBossBar(ISorted bar) => Put(bar, GValues.sLayerSpellsFg, _kHero - 1);

    public static void PutHeroBar(ISorted bar) => Put(bar, GValues.sLayerSpellsFg, _kHero + 2);

    /// <summary>Draws a guardian in front of the platforms, which are grouped at order 0.</summary>
    public static void PutGuardian(ISorted figure) => Put(figure, GValues.sLayerObjectsBg, 1);

    /// <summary>Draws a large object, such as a portal, behind the enemies.</summary>
    public static void PutBehindEnemies(ISorted visual) => Put(visual, GValues.sLayerObjectsBg, EffectRenderer.kOrder - 1);

    static void Put(ISorted visual, SLayer layer, int order)
    {
        visual.SortingLayer = (byte)layer.layerOrder;
        visual.Order = order;
    }
}
