/*
 * Shows single widgets and overlays in front of an empty Broken World scene. The dictionary maps
 * each state name to the action that opens its widget, so a new entry is enough to add a state.
 * Build sets up the scene and its view before it runs the action. Offers and Tokens have no
 * ready-made page to open, so they lay out a canvas of their own with the help of Add and
 * AddCounter.
 */
using static Engine.Ui.Spot;

namespace Look;

/// <summary>Game-specific widgets and overlays, shown outside the pages that use them.</summary>
sealed class GameWidgets : IStateSet
{
    static readonly Dictionary<string, Action> _all = new()
    {
        ["Widgets/Offers"] = Offers,
        ["Widgets/Tokens"] = Tokens,
        ["Widgets/Restart"] = RestartWindow.Open,
        ["Widgets/Break"] = static () => ShortBreak.Show(ShortBreak.Length, static _ => { }),
        ["Widgets/Chapter"] = static () => OverlayStory.Create().ShowIntro(0, G.lang.quotationF.Format(G.lang.chaptersLore.Split('\n')[0]), $"– {G.lang.chapterLoreTag}"),
        ["Widgets/Head"] = static () => OverlayTutorialHead.Create().Show(G.lang.tutorialExplode),
        ["Widgets/Oracle"] = static () => OverlayStory.Create().ShowTutorialText(G.lang.tutorialDescArmor),
        ["Widgets/Warning"] = static () => CanvasWarning.I.Show(G.lang.notEnoughResources, playNegativeSFX: true, stay: 5f),
        ["Widgets/Reminder"] = static () => CanvasWarning.I.Show(
            $"{G.lang.soulSeekersAreaReady}. {string.Format(G.lang.adventureNotificationDescF, $"{G.lang.chapter} 3 ({G.lang.gameModeTurboTitle})")}",
            playNegativeSFX: false,
            stay: 5f),
    };

    static IEnumerable<string> Names => _all.Keys;

    /// <summary>
    /// The chapter intro is shown at 7 seconds and the other widgets at 1 second.
    /// </summary>
    public IEnumerable<LookState> States => Names.Select(static name => LookState.InNewScene(name, () => Build(name), name == "Widgets/Chapter" ? 7f : 1f));

    static void Build(string name)
    {
        PreviewScene.Open(World.Type.BROKEN_WORLD);
        PreviewScene.LookAt(-14.2f, -8f, 28.4f, 16f);
        // The state names are the dictionary's own keys, so this lookup finds its action.
        _all[name]();
    }

    static void Offers()
    {
        // The balance sits on the edge of the prices below: 50 can just be paid, while 51 is one
        // coin short.
        LibCurrency.I.SoulCoins = 50;
        Canvas.Build("Offers", order: 0, static page =>
        {
            page.Shade(Color.Parse("#2b6470"), Color.Parse("#173f4b"), Fill());
            Rect column = page.Column(50f, Top(100f));
            Add(column, price: 50, adsLeft: 3);
            Add(column, price: 51, adsLeft: 0);
            Add(column, price: 20, adsLeft: 1).SetFreeButtonVisible(isVisible: true, static () => { });
            GroupAdChoice titled = Add(column, price: 50, adsLeft: 2);
            // The text and the visibility of the title are set separately, and the choices above
            // do neither.
            titled.SetTitle(G.lang.refreshChoice);
            titled.SetTitleVisible(true);
        });
    }

    static void Tokens()
    {
        Canvas.Build("Tokens", order: 0, static page =>
        {
            page.Shade(Color.Parse("#2b6470"), Color.Parse("#173f4b"), Fill());
            Rect heroes = page.Row(80f, Top(100f));
            Rect abilities = page.Row(80f, Top(400f));
            foreach (LibToken.LibType type in new[] { LibToken.LibType.HERO, LibToken.LibType.ABILITY })
            {
                // The level starts again at 3 for each token type, so both rows run through the
                // same levels.
                int level = 3;
                foreach (string id in LibCollection.I.GetSortedIds(type))
                {
                    // The level is set on a duplicate rather than on the data that GetData
                    // returns.
                    LibToken.Data token = LibToken.GetData(type, id)!.Duplicate();
                    // Whole-number division turns the levels 3, 14, 25 and 36 into 0, 1, 3 and 4
                    // stars.
                    token.SetTotalLevel(level, stars: level / 8);
                    level += 11;
                    TokenFrame frame = TokenFrame.Build(type == LibToken.LibType.HERO ? heroes : abilities, Next(190f, 190f));
                    frame.SetData(token);
                    // The level has already been raised for the next token, so the highlight
                    // starts with the fifth one, whose own level is 47 and whose raised level is
                    // 58.
                    frame.SetHighlightVisible(level > 50);
                }
            }
            Rect counters = page.Row(70f, Top(720f));
            AddCounter(counters, new LibCurrency.Counter(1500, LibCurrency.Type.SOULS), 60f);
            // Uses the first hero id in sorted order, so the collection must hold at least one
            // hero.
            AddCounter(counters, new LibCurrency.Counter(12, LibToken.LibType.HERO, LibCollection.I.GetSortedIds(LibToken.LibType.HERO)[0]), 90f);
            AddCounter(counters, new LibCurrency.Counter(3, LibCurrency.Type.ORACLE_EYES), 120f);
        });
    }

    static void AddCounter(Rect row, LibCurrency.Counter amount, float size)
    {
        CurrencyCounter counter = CurrencyCounter.Build(row, Next(), size);
        counter.SetData(amount);
    }

    static GroupAdChoice Add(Rect column, int price, int adsLeft)
    {
        GroupAdChoice choice = GroupAdChoice.Build(column, Next());
        // Both callbacks do nothing, so a click has no effect on the state. The choice is returned
        // so that the caller can adjust it further.
        choice.Prepare(price, static () => { }, static () => { }, AdsManager.kHuntMenu, adsLeft, LibCurrency.Type.SOUL_COINS);
        return choice;
    }
}
