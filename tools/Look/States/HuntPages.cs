/*
 * Supplies the drawable states of the hunting page, its trophy road and the hunt itself. Menu
 * states pass a preparation to LookState.InMenu, which runs it before the menu scene loads, and an
 * action that runs once the menu is up. Hunt states go through InHunt, which prepares with
 * Progress and starts a boss hunt before the state's own action. The helpers build on one another:
 * OpenRoad needs OpenPage, and OpenBoosts needs a hunt that has already started.
 */
using static Brimquaver.State.LibCurrency.Type;
using static Brimquaver.State.LibHunting.Type;

namespace Look;

/// <summary>The hunting page with its trophy road, and the pages before and after a hunt.</summary>
sealed class HuntPages : IStateSet
{
    public IEnumerable<LookState> States =>
    [
        LookState.InMenu("Menu/Hunting", Progress, OpenPage),
        LookState.InMenu("Menu/Hunting, no lives", static () => { Progress(); SpendLives(BOSS, 3); SpendLives(OBELISK, 1); }, OpenPage),
        LookState.InMenu("Menu/Hunting, too few cards", prepare: null, OpenPage),
        LookState.InMenu("Menu/Hunting, trophies flying", WinHunt, show: null, moment: 0f),
        LookState.InMenu("Menu/Hunting, road start", prepare: null, OpenRoad),
        LookState.InMenu("Menu/Hunting, road claimable", Progress, OpenRoad),
        LookState.InMenu("Menu/Hunting, road far right", static () => LibCurrency.I.Add(HUNT_TROPHIES, 300, isSave: true), OpenRoad),
        InHunt("Hunt/Squad", static game => game.Click(G.lang.heroAsh)),
        InHunt("Hunt/Squad, complete", static game => game.SelectHuntCards()),
        InHunt("Hunt/Boosts", OpenBoosts),
        InHunt("Hunt/Boosts, epic", static game =>
        {
            OpenBoosts(game);
            // Takes the cards at indices 4 and 5, so at least six must exist by now, which is why
            // OpenBoosts comes first.
            HeadlessGame.FindAll<ButtonHuntingBoost>()[4..6].ForEach(static card => card.Prepare(LibAlchemy.I.GetBoostMeta(LibAlchemy.EpicBoostID.DMG)!));
            game.SelectHuntCards();
        }),
        InHunt("Hunt/Lost, heart breaking", Quit, moment: 1.1f),
        InHunt("Hunt/Lost", Quit, moment: 2.5f),
        InHunt("Hunt/Lost, no lives", static game => { SpendLives(BOSS, 2); Quit(game); }, moment: 2.5f),
    ];

    static LookState InHunt(string name, Action<HeadlessGame> show, float moment = 1f)
    {
        return LookState.InMenu(name, Progress, game => { game.StartHunt(BOSS); show(game); }, moment);
    }

    /// <summary>
    /// Runs as a preparation, so the menu is built from these balances and levels.
    /// </summary>
    static void Progress()
    {
        LibCurrency.I.Add(HUNTING_CARD_BOSS, 4, isSave: true);
        LibCurrency.I.Add(HUNTING_CARD_OBELISK, 12, isSave: true);
        LibCurrency.I.Add(HUNT_TROPHIES, 8, isSave: true);
        LibCurrency.I.Add(SOUL_COINS, 120, isSave: true);
        LibHunting.I.GetData(BOSS).levelIndex.v = 2;
        LibHunting.I.GetData(OBELISK).levelIndex.v = 1;
        LibHunting.I.ClaimRewards(0);
        LibAlchemy.I.GetGroupData(LibAlchemy.BoostGroupType.REGULAR)![0] = 2;
    }

    /// <summary>
    /// Takes one life per pass; a count of zero takes none.
    /// </summary>
    static void SpendLives(LibHunting.Type type, int count)
    {
        for (int i = 0; i < count; i++)
        {
            LibHunting.I.GetData(type).RemoveLife();
        }
    }

    /// <summary>
    /// Leaves a finished hunt with 3 trophies to hand over, which the menu picks up as it loads.
    /// The state's moment is 0, so the picture falls right after the 1.5 seconds that InMenu plays
    /// itself, while the trophies are in flight.
    /// </summary>
    static void WinHunt()
    {
        Progress();
        G.levelContext.type = G.LevelContext.Type.HUNTING;
        LevelSquad.I.rewards.Add(new LibCurrency.Counter(3, HUNT_TROPHIES));
        LibHunting.I.GetData(BOSS).Complete();
    }

    static void OpenPage(HeadlessGame game) => MenuController.I!.ShowNextPage(CanvasHunting.I!);

    static void OpenRoad(HeadlessGame game)
    {
        OpenPage(game);
        CanvasHunting.I!.ShowTrophyRoad();
    }

    static void OpenBoosts(HeadlessGame game)
    {
        game.SelectHuntCards();
        CanvasHuntingLevel.I!.OnActionBtnPressed();
    }

    /// <summary>
    /// Closing the level while the hunt runs is what loses it. The lost states differ in the
    /// moment, 1.1 or 2.5 seconds later, or in the lives spent beforehand.
    /// </summary>
    static void Quit(HeadlessGame game) => LevelController.I!.CloseLevel();
}
