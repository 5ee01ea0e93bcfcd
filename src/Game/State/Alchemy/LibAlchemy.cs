namespace Brimquaver.State;

/// <summary>
/// How far the player has raised each boost. What a boost is worth at which level stands in LibAlchemy.Table.cs.
/// </summary>
public sealed partial class LibAlchemy : LibData
{
    public const int kMaxBoostLevel = 100;

    readonly Dict<BoostGroupType, List<int>> _levels = [];

    public LibAlchemy()
    {
        AddGroup(BoostGroupType.PERMA, "perma_boosts");
        AddGroup(BoostGroupType.REGULAR, "regular_boosts");
        AddGroup(BoostGroupType.EPIC, "epic_boosts");
        FillUp();
        LoadData();
    }

    public static LibAlchemy I => PlayerState.Current.Alchemy;

    public override string Id => K.Files.ALCHEMY;

    public static int GetBoostCount(BoostGroupType group) => Table.Count(meta => meta.id.Group == group);

    /// <summary>The level of each boost of the group. Null for what is no group.</summary>
    public List<int>? GetGroupData(BoostGroupType group) => _levels.GetValueOrDefault(group);

    public int GetBoostLevel(BoostID boost) => GetGroupData(boost.Group)?.Get(boost.Index) ?? 0;

    /// <summary>Null for what is no boost.</summary>
    public BoostMeta? GetBoostMeta(BoostID boost) => Metas.GetValueOrDefault(boost);

    /// <summary>Of one pick, for the boosts that are picked up on the way. 0 for what is no boost.</summary>
    public float GetBoostValue(BoostID boost) => GetBoostMeta(boost)?.GetValue() ?? 0f;

    /// <summary>A file from before the latest boosts gets them too.</summary>
    public override void LoadData()
    {
        base.LoadData();
        if (FillUp())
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

    /// <summary>Answers whether a level was missing.</summary>
    bool FillUp()
    {
        bool isChanged = false;
        foreach (BoostMeta meta in Table)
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
