namespace Brimquaver.State;

/// <summary>The player's alchemy level for each boost. The boosts' values are in LibAlchemy.Table.cs.</summary>
public sealed partial class LibAlchemy : LibData
{
    public const int kMaxBoostLevel = 100;

    readonly Dict<BoostGroupType, List<int>> _levels = [];

    public LibAlchemy()
    {
        AddGroup(BoostGroupType.PERMA, "perma_boosts");
        AddGroup(BoostGroupType.REGULAR, "regular_boosts");
        AddGroup(BoostGroupType.EPIC, "epic_boosts");
        AddMissingLevels();
        LoadData();
    }

    public static LibAlchemy I => PlayerState.Current.Alchemy;

    public override string Id => K.Files.ALCHEMY;

    public static int GetBoostCount(BoostGroupType group) => _kTable.Count(meta => meta.id.Group == group);

    /// <summary>Returns the levels of a group's boosts, or null for an invalid group.</summary>
    public List<int>? GetGroupData(BoostGroupType group) => _levels.GetValueOrDefault(group);

    public int GetBoostLevel(BoostID boost) => GetGroupData(boost.Group)?.Get(boost.Index) ?? 0;

    /// <summary>Returns a boost's definition, or null for an invalid id.</summary>
    public BoostMeta? GetBoostMeta(BoostID boost) => _kMetas.GetValueOrDefault(boost);

    /// <summary>Returns a boost's value at its alchemy level, per pick for regular and epic boosts. An invalid id gives 0.</summary>
    public float GetBoostValue(BoostID boost) => GetBoostMeta(boost)?.GetValue() ?? 0f;

    /// <summary>Loads the levels, and adds boosts that an older file lacks.</summary>
    public override void LoadData()
    {
        base.LoadData();
        if (AddMissingLevels())
        {
            SaveData();
        }
    }

    void AddGroup(BoostGroupType group, string key)
    {
        List<int> levels = [];
        _levels.Add(group, levels);
        _dataBinder.AddList(key, levels);
    }

    /// <summary>Adds level 0 for each missing boost. Returns true if any was missing.</summary>
    bool AddMissingLevels()
    {
        bool isChanged = false;
        foreach (BoostMeta meta in _kTable)
        {
            List<int> levels = _levels[meta.id.Group];
            if (levels.Count <= meta.id.Index)
            {
                levels.Add(0);
                isChanged = true;
            }
        }
        return isChanged;
    }
}
