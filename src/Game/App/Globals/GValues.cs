namespace Brimquaver.App;

/// <summary>The game's physics layers and sorting layers.</summary>
public static class GValues
{
    public static readonly int layerIDDefault = new GoLayer("Default").id;

    /// <summary>The layer of everything that units stand on or collide with.</summary>
    public static readonly int layerIDGround = new GoLayer("Ground").id;
    public static readonly int layerIDItemsFg = new GoLayer("ItemsFg").id;
    public static readonly int layerIDGroundOnly = new GoLayer("GroundOnly").id;
    public static readonly int layerIDAffector = new GoLayer("Affectors").id;

    public static readonly int layerMaskGround = new GoLayer("Ground").flag;
    public static readonly int layerMaskAffectors = new GoLayer("Affectors").flag;
    public static readonly int layerMaskPlayer = new GoLayer("Player").flag;
    public static readonly int layerMaskPlayerOnly = new GoLayer("PlayerOnly").flag;
    public static readonly int layerMaskItemsFg = new GoLayer("ItemsFg").flag;

    /// <summary>The sorting layers by name, from back to front.</summary>
    public static readonly OrderedDictionary<string, SLayer> kSLayers = [];

    public static readonly SLayer sLayerDefault = Add("Default");
    public static readonly SLayer sLayerBg = Add("Bg");
    public static readonly SLayer sLayerBgInteract = Add("Bg Interact");
    public static readonly SLayer sLayerObjectsBg = Add("ObjectsBg");
    public static readonly SLayer sLayerSpellsBg = Add("SpellsBg");
    public static readonly SLayer sLayerHero = Add("Hero");
    public static readonly SLayer sLayerObjectsFg = Add("ObjectsFg");
    public static readonly SLayer sLayerSpellsFg = Add("SpellsFg");
    public static readonly SLayer sLayerForeground = Add("Foreground");

    /// <summary>Only the ground blocks movement. All layers except the interface take part in triggers.</summary>
    public static void SetUpPhysics(BodyWorld world)
    {
        world.SolidLayers.SetAll(false);
        world.SolidLayers[layerIDGround, layerIDDefault] = true;
        world.SolidLayers[layerIDGround, G.playerLayer.id] = true;
        world.TriggerLayers.SetAll(true);
        for (int layer = 0; layer < LayerMatrix.LayerCount; layer++)
        {
            world.TriggerLayers[G.uiLayer.id, layer] = false;
        }
    }

    /// <summary>Resets the order counter of every sorting layer. Called for each new scene.</summary>
    public static void ResetValues()
    {
        foreach (SLayer layer in kSLayers.Values)
        {
            layer.Reset();
        }
    }

    public static int GetSortingOrder(string layer, int increaseBy)
    {
        return kSLayers.TryGetValue(layer, out SLayer? known)
            ? known.IncOrder(increaseBy)
            : throw new ArgumentException($"GetSortingOrder: unknown layerID:{layer}");
    }

    static SLayer Add(string name)
    {
        SLayer layer = new(name, kSLayers.Count);
        kSLayers.Add(name, layer);
        return layer;
    }
}

/// <summary>A sorting layer. It hands out increasing order numbers, so that objects added later are drawn in front.</summary>
public sealed class SLayer(string name, int layerOrder)
{
    const int _kFirstOrder = -30000;

    public string name { get; } = name;

    /// <summary>The layer's index, from back to front.</summary>
    public int layerOrder { get; } = layerOrder;

    /// <summary>The next order number to be handed out.</summary>
    public int order => Counter;

    ref int Counter => ref GameLoop.Current.GetState<Counters>().Orders[layerOrder];

    /// <summary>Returns the layer that a renderer is on.</summary>
    public static SLayer Of(ISorted sr) => GValues.kSLayers.GetAt(sr.SortingLayer).Value;

    /// <param name="incOrder">How many order numbers to reserve. With 0 the next renderer gets the same order.</param>
    public void AssignTo(ISorted sr, int incOrder)
    {
        sr.SortingLayer = (byte)layerOrder;
        sr.Order = IncOrder(incOrder);
    }

    public int IncOrder(int value)
    {
        int current = Counter;
        Counter += value;
        return current;
    }

    public void Reset()
    {
        Counter = _kFirstOrder;
    }

    sealed class Counters
    {
        public readonly int[] Orders = [.. Enumerable.Repeat(_kFirstOrder, GValues.kSLayers.Count)];
    }
}

/// <summary>A physics layer, looked up by name.</summary>
public sealed class GoLayer(string name)
{
    /// <summary>The layer names. A layer's id is its index, and objects start on the first layer.</summary>
    static readonly string[] _kNames = ["Default", "Ground", "Player", "UI", "ItemsFg", "GroundOnly", "Affectors", "PlayerOnly"];

    public int id { get; } = Array.IndexOf(_kNames, name);

    /// <summary>The layer's bit in a layer mask. An unknown name gives the highest bit.</summary>
    public int flag => 1 << id;
}
