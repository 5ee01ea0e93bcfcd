using static Brimquaver.State.LibToken.LibType;

namespace Brimquaver.State;

// Copying state between the saved run and the live squad.
public sealed partial class Adventure
{
    /// <summary>Restores the squad from the run and selects the next level.</summary>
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
        squad.IsInAdventure = true;
        SetLevelMeta();
    }

    /// <summary>
    /// Resumes an interrupted run at startup and returns true. A run that is won, or was abandoned too often, is paid out and cleared
    /// instead.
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

    /// <summary>Pays out the run if that has not happened yet, then clears it. Called on every return to the menu.</summary>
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
    /// Copies the squad's state into the run, unless the squad belongs to another mode or is not prepared. Called only when a level is
    /// finished: an interrupted level starts anew, so what was gained in it must not be kept.
    /// </summary>
    public void OnLevelSquadChanged()
    {
        LevelSquad squad = LevelSquad.I;
        if (!IsActive() || !squad.IsInAdventure)
        {
            return;
        }
        _armor.v = squad.armor;
        _hunterLevel.v = squad.hunterLevel;
        _experience.v = squad.hunterExperience;
        _epicExp.v = squad.hunterEpicExp;
        _boosts.Clear();
        _epicBoosts.Clear();
        foreach (LevelSquad.BoostInfo boost in squad.boosts.Values)
        {
            RecordBoost(boost);
        }
        _extraTokens.Clear();
        _extraTokens.AddRange(squad.abilities.Select(static ability => new TokenInfo(ability)));
        RecordHeroes();
    }

    /// <summary>Copies only the heroes who took over. A revival is paid for, so it counts even in an interrupted level.</summary>
    internal void RecordHeroes()
    {
        if (IsActive() && LevelSquad.I.IsInAdventure)
        {
            _extraTokens.RemoveAll(static token => token.lib.v == HERO);
            _extraTokens.AddRange(LevelSquad.I.extraHeroesUsed.Select(static id => new TokenInfo(LibHero.I.GetData(id)!)));
        }
    }

    /// <summary>Clears the run, keeping the selected chapter and mode.</summary>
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

    /// <summary>Records a boost, with one entry per level.</summary>
    void RecordBoost(LevelSquad.BoostInfo boost)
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
