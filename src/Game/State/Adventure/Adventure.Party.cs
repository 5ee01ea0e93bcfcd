using static Brimquaver.State.LibToken.LibType;

namespace Brimquaver.State;

// How the party gets what the adventure remembers of it, and the adventure what becomes of the party.
public sealed partial class Adventure
{
    /// <summary>Makes the party ready for the next level of the adventure, and chooses that level.</summary>
    public void Prepare()
    {
        if (!LibGeneral.I.onboarding.isTutorialCompleted.v)
        {
            SetPenalty(0);
        }
        LevelSquad squad = LevelSquad.I;
        squad.Reset();
        _boosts.ForEach(boost => squad.AddBoost(boost));
        _epicBoosts.ForEach(boost => squad.AddBoost(boost));
        _extraTokens.ForEach(token => AddToken(squad, token));
        squad.AddHunterExperience(_experience);
        squad.AddEpicHunterExperience(_epicExp);
        squad.InitHunterLevel(_hunterLevel);
        squad.armor = _armor;
        if (IsFirstLevel())
        {
            squad.armor += LibAlchemy.I.GetBoostValue(LibAlchemy.PermaBoostID.START_ARMOR).FloorToInt();
        }
        if (LibHero.I.GetData(squad.extraHeroesUsed.Last() ?? "") is { } successor)
        {
            squad.SetCurrentHero(successor);
        }
        squad.IsOfAdventure = true;
        SetLevelMeta();
    }

    /// <summary>
    /// After a start of the game: whether the adventure that was left goes on. One that is won, or was left too often, is paid out.
    /// </summary>
    public bool TryResume()
    {
        if (!IsActive())
        {
            return false;
        }
        Prepare();
        if (!_isPaid && !IsSuccess() && IsRelogAllowed() && G.levelMeta != null)
        {
            return true;
        }
        Close();
        return false;
    }

    /// <summary>For whoever comes to the menu, in whatever way: nothing that the adventure has brought is lost.</summary>
    public void Close()
    {
        if (!_isPaid)
        {
            FinishAdventure();
            if (TryIncCompletedChapter())
            {
                SetChapterIndex(CycleIndex + 1);
            }
        }
        Clear();
    }

    /// <summary>
    /// Takes down what the party has. A party that plays something else, or hasn't been made ready since the game was started,
    /// is none of ours. Its armor counts at the exit: during the level the hero wears it, and whoever comes back begins the level anew.
    /// </summary>
    public void OnLevelSquadChanged()
    {
        LevelSquad squad = LevelSquad.I;
        if (!IsActive() || !squad.IsOfAdventure)
        {
            return;
        }
        _hunterLevel.v = squad.hunterLevel;
        _experience.v = squad.hunterExperience;
        _epicExp.v = squad.hunterEpicExp;
        _boosts.Clear();
        _epicBoosts.Clear();
        foreach (LevelSquad.BoostInfo boost in squad.boosts.Values)
        {
            TakeDown(boost);
        }
        _extraTokens.Clear();
        _extraTokens.AddRange(squad.abilities.Select(static ability => new TokenInfo(ability)));
        _extraTokens.AddRange(squad.extraHeroesUsed.Select(static id => new TokenInfo(LibHero.I.GetData(id)!)));
    }

    /// <summary>Ends the adventure. Chapter and mode stay for the next one.</summary>
    public void Clear()
    {
        Load(MakeNext().Raw());
        LevelSquad.I.Reset();
        LibAdventure.I.SaveData();
    }

    static void AddToken(LevelSquad squad, TokenInfo token)
    {
        if (token.lib.v == HERO)
        {
            squad.extraHeroesUsed.Add(token.id.v!);
        }
        else if (token.GetData()?.Duplicate() is { } ability)
        {
            ability.SetTotalLevel(token.level, token.stars);
            squad.AddAbility(ability);
        }
    }

    /// <summary>Once for each time that it was picked.</summary>
    void TakeDown(LevelSquad.BoostInfo boost)
    {
        if (boost.id.Group == LibAlchemy.BoostGroupType.REGULAR)
        {
            _boosts.AddRange(Enumerable.Repeat((LibAlchemy.RegularBoostID)boost.id.Index, boost.level));
        }
        else if (boost.id.Group == LibAlchemy.BoostGroupType.EPIC)
        {
            _epicBoosts.AddRange(Enumerable.Repeat((LibAlchemy.EpicBoostID)boost.id.Index, boost.level));
        }
    }
}
