/*
 * Lays out the portal window and connects its controls to their handlers. The timeline and the
 * enemy chooser fill the same inset, and the add and cancel buttons share a corner;
 * SetNpcPanelVisible shows one of each pair. The chooser stays empty until it is first opened,
 * when FillChooser adds its cards. A click on a card leads to the info dialog, whose accepted
 * values complete the entry.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Editor;

public sealed partial class PortalWindow
{
    PortalSequencePanel _prefSequencePanel = null!;
    ScrollView _prefNpcPanel = null!;
    ScrollBarDialog _prefNpcInfoDialog = null!;
    ScrollBarDialog _prefDelayDialog = null!;
    Label _prefPhaseIndexText = null!;
    Button _prefRemovePhaseBtn = null!;
    Button _prefAddNpcBtn = null!;
    Button _prefCancelNpcBtn = null!;
    ToggleButton _prefTglHasSouls = null!;

    public static PortalWindow Build() => Build<PortalWindow>(order: 10, _kLargeSize, static (window, panel) => window.FillPanel(panel));

    /// <summary>
    /// Runs before a portal is set, so it may only attach handlers and must not read phases. Show
    /// fills in the values.
    /// </summary>
    void FillPanel(Rect panel)
    {
        Rect phases = panel.Row(12f, TopLeft(48f, 76f));
        phases.SignButton(ButtonKind.Plain, "ArrowLeft", Next(), OnBtnPrevPhaseClicked);
        _prefPhaseIndexText = phases.Plate("counter", Next(300f, 72f), 0.95f).Bold("", 34f, Middle(260f, 60f));
        phases.SignButton(ButtonKind.Plain, "ArrowRight", Next(), OnBtnNextPhaseClicked);
        // An empty spacer that separates paging from adding and removing.
        phases.Place(Next(12f, 12f));
        phases.SignButton(ButtonKind.Quiet, "Plus", Next(), OnBtnAddPhaseClicked);
        _prefRemovePhaseBtn = phases.SignButton(ButtonKind.Danger, "Minus", Next(), OnBtnRemovePhaseClicked);
        Rect souls = panel.Row(20f, TopRight(56f, 66f));
        souls.Text(G.lang.souls, 32f, Next()).In(Kit.Cream);
        // The initial value is only a placeholder, since Show sets the switch from the portal.
        _prefTglHasSouls = souls.Switch(true, Next(100f, 100f), OnTglHasSoulsClicked);

        Rect inset = panel.Panel(Fill(new Edges(40f, 176f, 40f, 148f)), "inset", 0.5f);
        _prefSequencePanel = PortalSequencePanel.Build(inset);
        _prefSequencePanel.onNpcClicked = OnNpcSequenceBtnClicked;
        _prefSequencePanel.onTimeGapClicked = OnDelaySequenceBtnClicked;
        _prefNpcPanel = inset.Scroll(Fill(new Edges(18f, 10f)), static view => view.Wrap(6f, AlongTop()));
        _prefAddNpcBtn = panel.Button(ButtonKind.Plain, BottomLeft(48f, 32f, 340f, 100f), G.lang.editorEnemies, "icons/signs.svg#Plus", does: OnAddNpcBtnClicked);
        _prefCancelNpcBtn = panel.Button(ButtonKind.Plain, BottomLeft(48f, 32f, 260f, 100f), G.lang.editorCancel, does: OnBtnCancelNewNpcClicked);
        _prefCancelNpcBtn.GameObject.Add<BackButton>();

        // The bar order matters: OnNpcInfoAccepted takes index 0 as the count and index 1 as the
        // period.
        _prefNpcInfoDialog = ScrollBarDialog.Build(barCount: 2);
        _prefNpcInfoDialog.delOnValueAccepted = OnNpcInfoAccepted;
        _prefDelayDialog = ScrollBarDialog.Build(barCount: 1);
        _prefDelayDialog.delOnValueAccepted = OnDelayInfoAccepted;
    }

    /// <summary>Offers every ordinary enemy at every armor level, and every boss but the guardians.</summary>
    void FillChooser()
    {
        foreach (LevelObjectType type in NPC.kNpcTypes.Concat(NPC.kBossTypes).Where(static type => !NPC.IsGuardian(type)))
        {
            // Range takes a count, hence the + 1 to include kMaxLevel. Bosses get a single card at
            // level 0.
            foreach (int level in Enumerable.Range(0, NPC.IsBoss(type) ? 1 : ObjectIcon.kMaxLevel + 1))
            {
                // Each pass has its own type and level, so every card's handler keeps the right
                // pair. Nothing here depends on the portal, which lets the cards be reused.
                PortalNPCButton.Build(_prefNpcPanel.Content, type, level).Does(() => OnNpcBtnClicked(type, level));
            }
        }
    }
}
