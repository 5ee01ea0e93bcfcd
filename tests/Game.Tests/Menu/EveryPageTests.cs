/*
 * Walks through the menu pages and checks that no text is cut, that lists scroll with the wheel
 * and that idle frames allocate no memory. Views pairs a name with an action that shows the page,
 * tab or token, and FindCutTexts runs these one after another in the same game. MakeVeteran fills
 * the saved state with high levels and long numbers, so that texts are measured at both ends of
 * the progress. Both iterators are lazy, so a view is shown only when the caller asks for the next
 * item.
 */
namespace Brimquaver.Menu.Tests;

/// <summary>Rules that hold for every menu page. New pages are found by reflection; add their tabs and sub-pages to <see cref="Views"/>.</summary>
public class EveryPageTests
{
    public static TheoryData<string> Pages => [.. MenuPageCatalog.Names];

    [Theory]
    [ClassData(typeof(AllLanguages))]
    public void NoTextIsCutFromNarrowToWideWindows(string language)
    {
        using HeadlessGame game = HeadlessGame.InMenu(language);
        game.Play(1.5);
        // Collected into a list at once: the iterator is lazy, and left unread it would show its
        // views only after MakeVeteran has changed the state.
        List<string> cut = [.. FindCutTexts(game)];
        MakeVeteran();
        cut.AddRange(FindCutTexts(game));
        // All failures are reported together, and a text cut in both passes appears once.
        Assert.True(cut.Count == 0, string.Join('\n', cut.Distinct()));
    }

    [Theory]
    [InlineData(nameof(CanvasHunting))]
    [InlineData(nameof(CanvasShop))]
    [InlineData(nameof(CanvasChapterRewards))]
    [InlineData(nameof(CanvasOracleGifts))]
    [InlineData(nameof(CanvasTokenCollection))]
    [InlineData(nameof(CanvasLevels))]
    public void TheWheelScrollsTheListBothWays(string page)
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        game.Host.Resize(1024, 768);
        CustomLevels.Duplicate(CustomLevels.Duplicate(CanvasLevels.GetLevels(World.Type.BROKEN_WORLD)[0]));
        MenuPageCatalog.Open(page);
        game.Play(1.5);
        // The list under test is on the trophy road tab, which is not the one that this page opens
        // with.
        if (page == nameof(CanvasHunting))
        {
            game.Click(G.lang.trophyRoad);
        }
        // Single requires that the page shows exactly one active list.
        ScrollView list = MenuController.I!.CurrentPage!.GameObject.GetAllBelow<ScrollView>(activeOnly: true).Single();
        Vector2 start = list.Offset;
        game.MovePointer(game.PixelOf(list.Rect));

        // The order matters: one notch down moves the list 120 units from the start, and one notch
        // up must bring it back to 0.
        Assert.Equal(120f, Turn(-1f), tolerance: 1f);
        Assert.Equal(0f, Turn(1f), tolerance: 1f);

        float Turn(float notches)
        {
            game.Send(new InputEvent(InputKind.Scroll, Place: new Vector2(0f, notches)));
            game.Play(0.5);
            return Vector2.Distance(list.Offset, start);
        }
    }

    [Theory]
    [MemberData(nameof(Pages))]
    public void AnIdlePageAllocatesNothingInTheMedianFrame(string page)
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        MakeVeteran();
        MenuPageCatalog.Open(page);
        // Four seconds let the opening of the page finish, so that the measured frames are idle.
        game.Play(4);
        // An odd number of frames has a true middle: after sorting it is index 60, so up to 60
        // frames may allocate without failing the test. The array is created before the loop and
        // stays out of the measurement.
        long[] bytes = new long[121];
        for (int frame = 0; frame < bytes.Length; frame++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            game.PlayFrame();
            game.Host.Draw();
            game.Host.Device.EndFrame();
            bytes[frame] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Assert.Equal(0, bytes.Order().ElementAt(bytes.Length / 2));
    }

    /// <summary>Returns every page in its initial state, and then the tabs and sub-pages.</summary>
    static IEnumerable<(string Name, Action<HeadlessGame> Show)> Views()
    {
        foreach (string page in MenuPageCatalog.Names)
        {
            yield return (page, _ => MenuPageCatalog.Open(page));
        }
        yield return ("abilities", static game => OpenAndClick(game, CanvasTokenCollection.I!, G.lang.abilities));
        yield return ("regular boosts", static game => OpenAndClick(game, CanvasAlchemy.I!, G.lang.regularBoosts));
        yield return ("epic boosts", static game => OpenAndClick(game, CanvasAlchemy.I!, G.lang.epicBoosts));
        yield return ("eye shop", static game => OpenAndClick(game, CanvasOracle.I!, G.lang.eyeShop));
        yield return ("paw shop", static game => OpenAndClick(game, CanvasOracle.I!, G.lang.pawShop));
        yield return ("trophy road", static game => OpenAndClick(game, CanvasHunting.I!, G.lang.trophyRoad));
        // Depends on the view before it, since Escape is pressed while the trophy road is open.
        // Keep the two next to each other.
        yield return ("back to the hunts", static game => game.Press(Key.Escape));
        foreach (LibToken.Data token in AllTokens())
        {
            // A token that reports no skins still gets one view, with skin 0.
            foreach (int skin in Enumerable.Range(0, Math.Max(token.meta.GetSkinsCount(), 1)))
            {
                yield return ($"{token.meta.id} {skin}", _ => OpenToken(token, skin));
            }
        }
    }

    /// <summary>The window is resized while each view is open, so a page that does not re-measure fails too.</summary>
    static IEnumerable<string> FindCutTexts(HeadlessGame game)
    {
        foreach ((string name, Action<HeadlessGame> show) in Views())
        {
            show(game);
            // Only about five frames are played per view, since the loop covers every token and
            // skin twice per language.
            game.Play(0.5, framesPerSecond: 10);
            foreach ((int width, int height) in new[] { (1024, 768), (2520, 1080) })
            {
                game.Host.Resize(width, height);
                game.Play(0.05);
                foreach (string text in game.CutTexts)
                {
                    yield return $"{name}, {width}x{height}: {text}";
                }
            }
        }
    }

    static void OpenAndClick(HeadlessGame game, CanvasMenuPage page, string caption)
    {
        MenuController.I!.ShowNextPage(page);
        game.PlayFrame();
        game.Click(caption);
    }

    static void OpenToken(LibToken.Data token, int skin)
    {
        // The skin is changed on a copy, so the player's own token keeps the one it has.
        LibToken.Data preview = token.Duplicate();
        preview.skin.v = skin;
        CanvasToken.I!.SetData(preview);
        MenuController.I!.ShowNextPage(CanvasToken.I);
    }

    static IEnumerable<LibToken.Data> AllTokens()
    {
        return new[] { LibToken.LibType.HERO, LibToken.LibType.ABILITY }.SelectMany(LibCollection.I.GetSortedDatas<LibToken.Data>);
    }

    /// <summary>Unlocks everything and makes the numbers long. Every third token needs a star before its next level.</summary>
    static void MakeVeteran()
    {
        LibAdventure.I.completedNormalChapters.v = 5;
        LibAdventure.I.completedHardChapters.v = 3;
        LibCurrency.I.Souls = 1_234_567;
        LibCurrency.I.SoulCoins = LibCurrency.I.DiamondShards = 12_345;
        LibCurrency.I.Diamonds = LibCurrency.I.OraclePaw = 123;
        AllTokens().ForEach(static token => token.SetTotalLevel(level: token.meta.order % 3 == 2 ? 80 : 79, stars: 8));
        List<int> levels = LibAlchemy.I.GetGroupData(LibAlchemy.BoostGroupType.REGULAR)!;
        // One below the last level, 100, so the boosts show long numbers and can still be
        // upgraded.
        levels.Count.ForEach(index => levels[index] = 99);
    }
}
