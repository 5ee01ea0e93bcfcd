namespace Brimquaver.State;

/// <summary>
/// The squad in the current level or run: the active hero and everything gained so far. It is not saved; <see cref="Adventure"/>
/// records what it needs.
/// </summary>
public partial class LevelSquad
{
    /// <summary>The picked boosts, in the order in which they were gained.</summary>
    public readonly Dict<LibAlchemy.BoostID, BoostInfo> boosts = [];

    /// <summary>The abilities, in the order of their HUD buttons.</summary>
    public readonly List<LibAbility.Data> abilities = [];

    /// <summary>The ids of the heroes who have taken over, most recent last.</summary>
    public readonly List<string> extraHeroesUsed = [];

    /// <summary>Rewards from the last level that the menu has yet to show. <see cref="Reset"/> keeps them.</summary>
    public readonly List<LibCurrency.Counter> rewards = [];

    /// <summary>The armor that the hero starts the level with.</summary>
    public int armor;

    /// <summary>The reserve heroes, who take over when the active one dies.</summary>
    readonly Queue<HeroData> _extraHeroesLeft = [];

    HeroData? _heroData;

    public static LevelSquad I => PlayerState.Current.Squad;

    /// <summary>The active hero.</summary>
    public HeroData heroData
    {
        get => _heroData ??= GetMainHunter();
        set => _heroData = value;
    }

    /// <summary>True if the squad belongs to the current run.</summary>
    public bool IsInAdventure { get; set; }

    public static HeroData MakeHeroData(LibHero.Data hero)
    {
        return new HeroData(hero.HMeta)
        {
            skinIndex = hero.skin.v,
            level = hero.level.v,
            stars = hero.stars,
        };
    }

    /// <summary>Resets the squad for a level that does not continue a previous one.</summary>
    public void Init() => Reset();

    public void Reset()
    {
        IsInAdventure = false;
        hunterLevel = 1;
        hunterExperience = 0;
        hunterEpicExp = 0;
        armor = 0;
        boosts.Clear();
        abilities.Clear();
        extraHeroesUsed.Clear();
        _extraHeroesLeft.Clear();
        heroData = GetMainHunter();
    }

    public void SetCurrentHero(LibHero.Data hero) => heroData = MakeHeroData(hero);

    public void AddExtraHero(LibHero.Data hero) => _extraHeroesLeft.Enqueue(MakeHeroData(hero));

    /// <summary>Takes the next reserve hero, or returns null if there is none.</summary>
    public HeroData? TryTakeExtraHero()
    {
        if (_extraHeroesLeft.TryDequeue(out HeroData? hero))
        {
            extraHeroesUsed.Add(hero.id);
        }
        return hero;
    }

    /// <summary>Adds an ability. Any other token is logged and ignored.</summary>
    public void AddAbility(LibToken.Data data)
    {
        if (data is not LibAbility.Data ability)
        {
            D.Print($"[LevelSquad] [AddAbility]: {data.meta.id} is not an ability.", D.LogType.WARNING);
            return;
        }
        abilities.Add(ability);
        if (HeroInLevel is not { } hero)
        {
            return;
        }
        hero.ApplyTokenUpgrade(ability);
        if (InputMain.I is { } input && input.Target == hero)
        {
            // Reassigning the target rebuilds the ability buttons.
            input.Target = null;
            input.Target = hero;
        }
    }

    static HeroData GetMainHunter()
    {
        return MakeHeroData(LibHero.I.GetData(LibGeneral.I.squadSelection.hunterMain.v ?? "") ?? LibHero.I.GetData(LibHero.StartingHero)!);
    }
}
