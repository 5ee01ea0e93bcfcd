/*
 * Fills the sub-menus that ShowSubMenu opens. Each method gets an empty area, adds a panel and
 * returns the control that takes the focus. The content is built again at each opening, so it
 * follows the current language and links.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// The sub-menus for the language, the community links and the reset.
public sealed partial class CanvasSettings
{
    /// <summary>One entry for each text table; several system languages can share one.</summary>
    static Lang.SupportedLanguage[] Languages { get; } = [.. Lang.supportedLanguages.DistinctBy(static language => language.Code)];

    /// <summary>
    /// FindIndex gives -1 without a match, and the result is used as an index, so one entry has to
    /// match the game's language.
    /// </summary>
    static int CurrentLanguage => Array.FindIndex(Languages, static language => language.Type.IsSame(G.lang.language));

    static Control FillLanguages(Rect menu)
    {
        const int Columns = 3;
        Vector2 cell = new(396f, 136f);
        Vector2 step = cell + new Vector2(14f);
        // Rounds up: 7 languages need (7 + 2) / 3 = 3 rows.
        int rows = (Languages.Length + Columns - 1) / Columns;
        // The last column and row have no gap after them, hence the -14. Three columns give 3 *
        // 410 - 14 + 72 = 1288.
        Rect panel = menu.Panel(Middle(Columns * step.X - 14f + 2f * _kPadding, rows * step.Y - 14f + 2f * _kPadding).Moved(0f, -40f));
        RadioGroup group = panel.GameObject.Add<RadioGroup>();
        Kit kit = UserInterface.Current.Kit;
        for (int i = 0; i < Languages.Length; i++)
        {
            // Index 4 falls in column 1 of row 1, at 36 + 410 = 446 from the left and 36 + 150 =
            // 186 from the top.
            Spot spot = TopLeft(_kPadding + i % Columns * step.X, _kPadding + i / Columns * step.Y, cell.X, cell.Y);
            ToggleButton choice = panel.Button<ToggleButton>(ButtonKind.Quiet, spot, Languages[i].Name, size: 40f);
            choice.LookWhenOn = kit.Button(ButtonKind.Main);
            group.Add(choice);
        }
        // Chosen before Changed gets its handler, so that opening the menu does not set the
        // language again.
        group.Chosen = CurrentLanguage;
        group.Changed += static index => MenuController.I!.SetLanguage(Languages[index]);
        return group.Toggles[CurrentLanguage];
    }

    static Control FillSocials(Rect menu)
    {
        Links links = K.Links;
        (string Address, string Icon, string Name, Action Does)[] all =
        [
            (links.Chat, "Community", G.lang.playersChat, OpenDiscordLink),
            (links.Forum, "Document", G.lang.playersForum, OpenRedditLink),
            (links.SupportEmail, "Mail", G.lang.support, CopyEmail),
        ];
        int count = all.Count(static link => link.Address != "");
        Rect panel = menu.Panel(Middle(1000f, (count - 1) * _kRowStep + _kRowHeight + 2f * _kPadding).Moved(0f, -40f));
        // The index is taken after the filter, so a link without an address leaves no gap between
        // the rows.
        List<Button> rows = [.. all.Where(static link => link.Address != "").Select((link, i) =>
            AddLink(panel, _kPadding + i * _kRowStep, link.Icon, link.Name, link.Does, link.Address == links.SupportEmail ? link.Address : "", valueWidth: 520f))];
        // Needs at least one link. AddAccount offers this sub-menu only when there is one.
        return rows[0];
    }

    Control FillReset(Rect menu)
    {
        Rect panel = menu.Panel(Middle(1040f, 540f).Moved(0f, -40f), "danger");
        panel.Icon(_kSigns + "Trash", 110f, Top(50f));
        panel.Text(G.lang.resetProgressDesc, 38f, Top(170f, 880f, 190f)).In(Kit.Cream);
        panel.Button(ButtonKind.Danger, BottomLeft(90f, 50f, 410f, 110f), G.lang.confirm, does: OnResetAccountPressed);
        // The focus starts on the refusal, so a key pressed too early only leads back.
        return panel.Button(ButtonKind.Plain, BottomRight(90f, 50f, 410f, 110f), G.lang.no, does: ShowMainSubMenu);
    }
}
