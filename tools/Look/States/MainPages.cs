/*
 * Supplies the drawable states of the main page, the chapter rewards and the settings. They all
 * end in LookState.InMenu: Progress or UseUpChests changes the saved progress before the menu
 * scene is built, and a second action, if given, opens a page or clicks once the menu is up.
 * Chapters and SettingsPage wrap that pattern for their own pages.
 */
using static Brimquaver.State.Adventure.ModeType;

namespace Look;

/// <summary>The main page, the chapter rewards and the settings.</summary>
sealed class MainPages : IStateSet
{
    /// <summary>
    /// The gift state has the same two completed chapters as the normal one, but leaves the rewards
    /// unclaimed. The highlight state stops after 0.15 seconds to catch a short animation midway.
    /// </summary>
    public IEnumerable<LookState> States =>
    [
        LookState.InMenu("Menu/Main, first run", null, null),
        LookState.InMenu("Menu/Main, normal", static () => Progress(NORMAL, completed: 2, progress: 0.62f, isClaimed: true), null),
        LookState.InMenu("Menu/Main, hard", static () => Progress(HARD, completed: 1, progress: 0.05f, isClaimed: true), null),
        LookState.InMenu("Menu/Main, turbo", static () => Progress(TURBO, completed: 2), null),
        LookState.InMenu("Menu/Main, gift", static () => Progress(NORMAL, completed: 2), null),
        LookState.InMenu("Menu/Main, pointer", static () => Progress(NORMAL, completed: 2), static game => game.Click(G.lang.play)),
        LookState.InMenu("Menu/Main, poor", static () => LibCurrency.I.SoulSeekers = 0, null),
        LookState.InMenu("Menu/Main, no chests", UseUpChests, null),
        LookState.InMenu("Menu/Main, highlight", null, static _ => MenuController.I!.AnimateBackHighlight(), moment: 0.15f),
        Chapters("start", null),
        Chapters("claimable", static () => Progress(NORMAL, completed: 2, progress: 0.3f)),
        Chapters("claimed", static () => Progress(NORMAL, completed: 4, progress: 0.15f, isClaimed: true)),
        Chapters("hard", static () => Progress(HARD, completed: 1, progress: 0.15f)),
        Chapters("locked", null, scroll: 0.4f),
        Chapters("coming soon", static () => Progress(NORMAL, completed: 6, isClaimed: true), scroll: 1f),
        Chapters("turbo", static () => Progress(TURBO, completed: 3)),
        SettingsPage("Menu/Settings", hasLinks: false),
        SettingsPage("Menu/Settings, with links", hasLinks: true),
        SettingsPage("Menu/Settings, languages", hasLinks: false, click: "Languages"),
        SettingsPage("Menu/Settings, community", hasLinks: true, click: "Community"),
        SettingsPage("Menu/Settings, reset", hasLinks: false, click: "Trash"),
        LookState.InMenu("Menu/Dialog restart", null, static _ => OverlayDialog.I.ShowOkRestart()),
    ];

    static LookState Chapters(string name, Action? prepare, float? scroll = null)
    {
        return LookState.InMenu($"Menu/Chapter rewards, {name}", prepare, _ =>
        {
            MenuController.I!.ShowNextPage(CanvasChapterRewards.I!);
            // Without a scroll value the page keeps the position it opened with. Otherwise the
            // value becomes the horizontal position, set after the page is shown so that it has
            // the last word.
            if (scroll != null)
            {
                CanvasChapterRewards.I!.GameObject.GetBelow<ScrollView>()!.Position = new Vector2(scroll.Value, 0f);
            }
        });
    }

    static LookState SettingsPage(string name, bool hasLinks, string? click = null)
    {
        const string Site = "https://example.com";
        return LookState.InMenu(name, null, game =>
        {
            // Replaced before the settings are opened, so that the page finds the links in place.
            // Without links an empty object is set, not null.
            GameProcess.Current.Links = hasLinks ? new Links { Terms = Site, Privacy = Site, Chat = Site, Forum = Site, SupportEmail = "help@example.com" } : new Links();
            game.Click("Settings");
            if (click != null)
            {
                game.Click(click);
            }
        });
    }

    /// <param name="completed">The number of completed chapters in that mode.</param>
    static void Progress(Adventure.ModeType mode, int completed, float progress = 0f, bool isClaimed = false)
    {
        // Outside normal mode the count goes to the hard chapters, and the normal ones are fixed
        // at 4. For example, HARD with 1 completed gives 4 normal and 1 hard, while NORMAL with 2
        // gives 2 and 0.
        LibAdventure.I.completedNormalChapters.v = mode == NORMAL ? completed : 4;
        LibAdventure.I.completedHardChapters.v = mode == NORMAL ? 0 : completed;
        Adventure.I.SetMode(mode);
        // The index starts at 0, so the completed count points to the chapter after the last
        // completed one. Turbo selects the last completed chapter instead: 3 completed give index
        // 2. Turbo therefore needs a count of at least 1.
        Adventure.I.SetChapterIndex(mode == TURBO ? completed - 1 : completed);
        LibAdventure.I.LastChapterProgress.v = progress;
        if (isClaimed)
        {
            // The second argument is the index of the last unlocked reward, hence the count minus
            // one. This comes last, when the chapters and the progress are set.
            LibAdventure.I.ClaimChapterRewards(completed, LibAdventure.I.GetUnlockedChapterRewardsCount(completed) - 1);
        }
    }

    /// <summary>
    /// Claims chests until none is left. The loop relies on a claim lowering GetChestsLeft, as
    /// nothing else ends it.
    /// </summary>
    static void UseUpChests()
    {
        while (LibAdventure.I.GetChestsLeft() > 0)
        {
            LibAdventure.I.TryClaimRareChest();
        }
    }
}
