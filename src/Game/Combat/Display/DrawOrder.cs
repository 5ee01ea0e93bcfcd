namespace Brimquaver.Combat;

/// <summary>Fixed places in the drawing order for what must stay visible in any fight.</summary>
public static class DrawOrder
{
    /// <summary>Beyond any order that the front layer of spells counts up to in a level.</summary>
    const int _kHero = 1_000_000;

    /// <summary>In front of all effects, magics and damage numbers.</summary>
    public static void PutHero(ISorted figure) => Put(figure, GValues.sLayerSpellsFg, _kHero);

    /// <summary>For what the hero wears or what clings to him.</summary>
    public static void PutOnHero(ISorted visual) => Put(visual, GValues.sLayerSpellsFg, _kHero + 1);

    public static void PutHeroBar(ISorted bar) => Put(bar, GValues.sLayerSpellsFg, _kHero + 2);

    /// <summary>In front of the platforms, which are grouped at order 0.</summary>
    public static void PutGuardian(ISorted figure) => Put(figure, GValues.sLayerObjectsBg, 1);

    /// <summary>For large objects in the middle of a fight, such as portals.</summary>
    public static void PutBehindEnemies(ISorted visual) => Put(visual, GValues.sLayerObjectsBg, EffectRenderer.kOrder - 1);

    static void Put(ISorted visual, SLayer layer, int order)
    {
        visual.SortingLayer = (byte)layer.layerOrder;
        visual.Order = order;
    }
}
