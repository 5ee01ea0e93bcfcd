/*
 * Lists pictures of the collection, token and alchemy pages as LookStates, made from an action
 * that sets up the player's belongings and one that acts in the menu. Token and Alchemy open their
 * page and can take a last step on it, such as a click, while Tutorial goes forward by key
 * presses. Collect and SetLevels write to the shared libraries, and the names and clicks of
 * several states depend on the exact numbers there.
 */
using static Brimquaver.State.LibAlchemy.BoostGroupType;

namespace Look;

/// <summary>The collection, the token page and alchemy.</summary>
sealed class CollectionPages : IStateSet
{
    public IEnumerable<LookState> States =>
    [
        LookState.InMenu("Menu/Collection", Collect, OpenCollection),
        LookState.InMenu("Menu/Collection, new player", null, OpenCollection),
        LookState.InMenu("Menu/Collection, abilities", Collect, static game =>
        {
            // The page opens and runs briefly first, so that the tab can be found by its text.
            OpenCollection(game);
            game.Play(0.2);
            game.Click(G.lang.abilities);
        }),
        Tutorial("Menu/Collection, tutorial 1", clicks: 0),
        Tutorial("Menu/Collection, tutorial 2", clicks: 1),
        Tutorial("Menu/Token, tutorial", clicks: 2),
        Token("Menu/Token", "daded"),
        Token("Menu/Token, level-up", "daded", static game => game.Click(G.lang.levelUp), moment: 0.05f),
        Token("Menu/Token, too few souls", "ash"),
        Token("Menu/Token, star price", "lexie"),
        Token("Menu/Token, locked hero", "phoenix"),
        Token("Menu/Token, locked skin", "daded", static game => game.Click("ArrowRight")),
        Token("Menu/Token, full level", "draxie"),
        Token("Menu/Token, ability", "whirlwind"),
        Token("Menu/Token, ability with duration", "smania"),
        Token("Menu/Token, extra shot", "extra_shot"),
        Alchemy("Menu/Alchemy", PERMA),
        Alchemy("Menu/Alchemy, regular", REGULAR),
        Alchemy("Menu/Alchemy, epic", EPIC),
        Alchemy("Menu/Alchemy, purchase", PERMA, static game => game.Click(G.lang.upgrade), moment: 0.05f),
        Alchemy("Menu/Alchemy, boost info", PERMA, static game => game.Click("14")),
        LookState.InMenu("Menu/Alchemy, locked and poor", null, OpenAlchemy),
        LookState.InMenu("Menu/Alchemy, at the cap", static () => SetLevels(PERMA, static _ => LibAlchemy.kMaxBoostLevel), OpenAlchemy),
    ];

    static void OpenCollection(HeadlessGame game) => MenuController.I!.ShowNextPage(CanvasTokenCollection.I!);

    static void OpenAlchemy(HeadlessGame game) => MenuController.I!.ShowNextPage(CanvasAlchemy.I!);

    /// <summary>
    /// Looks among the heroes first and then among the abilities, where "whirlwind" is found. An id
    /// that is in neither gives null, which fails at the caller.
    /// </summary>
    static LibToken.Data Find(string id) => LibHero.I.GetData(id) ?? (LibToken.Data)LibAbility.I.GetData(id)!;

    /// <summary>
    /// Leaves out Collect, which would mark the tutorial as completed. It starts with 1500 souls
    /// and goes on by Enter; for the token page, two presses lead there without opening it by hand.
    /// </summary>
    static LookState Tutorial(string name, int clicks)
    {
        return LookState.InMenu(name, static () => LibCurrency.I.Souls = 1500, game => clicks.ForEach(_ =>
        {
            game.Press(Key.Enter);
            game.Play(0.5);
        }));
    }

    static LookState Token(string name, string id, Action<HeadlessGame>? then = null, float moment = 1f)
    {
        return LookState.InMenu(name, Collect, Open, moment);

        void Open(HeadlessGame game)
        {
            // The page gets its token before it is shown, and then runs for 0.2 seconds before the
            // last step acts on it.
            CanvasToken.I!.SetData(Find(id));
            MenuController.I!.ShowNextPage(CanvasToken.I);
            game.Play(0.2);
            then?.Invoke(game);
        }
    }

    static LookState Alchemy(string name, LibAlchemy.BoostGroupType group, Action<HeadlessGame>? then = null, float moment = 1f)
    {
        return LookState.InMenu(name, Prepare, Open, moment);

        void Prepare()
        {
            MenuPages.Complete(normal: 4, hard: 2, Adventure.ModeType.NORMAL);
            // The levels repeat 14, 11, 13, 10, 12, as index * 3 % 5 gives 0, 3, 1, 4, 2. The
            // boost info state clicks the text "14", so a boost must keep that level.
            SetLevels(group, static index => 14 - index * 3 % 5);
            LibCurrency.I.DiamondShards = 260;
            LibCurrency.I.Diamonds = 7;
            LibCurrency.I.SoulCoins = 240;
        }

        void Open(HeadlessGame game)
        {
            OpenAlchemy(game);
            CanvasAlchemy.I!.SetPageActive(group);
            game.Play(0.5);
            then?.Invoke(game);
        }
    }

    static void SetLevels(LibAlchemy.BoostGroupType group, Func<int, int> levelOf)
    {
        LibAlchemy.GetBoostCount(group).ForEach(index => LibAlchemy.I.GetGroupData(group)![index] = levelOf(index));
    }

    /// <summary>Gives the player a token in every state that a card or the token page can show.</summary>
    static void Collect()
    {
        (string Id, int Level, int Stars, int Tokens)[] tokens =
        [
            ("daded", 24, 3, 18), ("ash", 31, 4, 37), ("draxie", 90, 9, 0), ("lexie", 20, 2, 26), ("garlic", 8, 1, 4), ("phoenix", 0, 0, 6),
            ("whirlwind", 12, 2, 9), ("extra_shot", 3, 1, 15), ("smania", 27, 3, 2), ("dash", 10, 1, 11),
        ];
        foreach ((string id, int level, int stars, int count) in tokens)
        {
            Find(id).SetTotalLevel(level, stars);
            // Adds to what the player has, so the counts in the table hold only if he starts
            // without tokens.
            Find(id).AddTokens(count);
        }
        // The level-up state buys for daded and the state with too few souls shows ash, so another
        // sum can change what both pictures show.
        LibCurrency.I.Souls = 28860;
        LibGeneral.I.SetSelectedHero("ash");
        LibGeneral.I.SetMenuHeroTutorialCompleted();
    }
}
