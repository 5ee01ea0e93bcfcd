/*
 * Builds the modal dialog's canvas and fits it to one page at a time. Fill runs when the instance
 * is first built and hands the elements to the component. ShowNextPage then calls Write for the
 * page it takes from the queue, just before the window animates in. The same elements serve page
 * after page, so Write sets texts, visibility and sizes in both directions, and nothing from the
 * page before stays in view.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

// The layout of the dialog.
public sealed partial class OverlayDialog
{
    public const int kOrder = 70;

    const float _kWidth = 1080f;
    const float _kHeight = 560f;

    /// <summary>The height removed when there is no description.</summary>
    const float _kDescHeight = 280f;

    /// <summary>The height reserved for buttons at the bottom.</summary>
    const float _kButtonsHeight = 210f;

    /// <summary>The height removed when there are no buttons.</summary>
    const float _kNoButtons = 100f;

    const float _kTitleMargin = 90f;
    const float _kMaxTitleWidth = 900f;

    static readonly Color _kNight = Color.Parse("#07171e");

    LayoutGroupAddons _prefTitlePlate = null!;
    Label _prefDesc = null!;
    Label _prefTxtAccount = null!;
    Label _prefTxtVersion = null!;
    Button _prefOkButton = null!;
    Button _prefCloseButton = null!;
    GroupAdChoice _prefAdChoice = null!;

    static void Fill(Rect page)
    {
        page.Cover(_kNight.Faded(0.82f));
        Rect window = page.Panel(Middle(_kWidth, _kHeight), cornerScale: 1.1f);
        Rect plate = window.Plate("title", Top(-48f, 0f, 104f), 1.3f);
        Label title = plate.Label("", UserInterface.Current.Kit.Title with { Size = 52f, Outline = default }, Middle());
        title.MaxWidth = _kMaxTitleWidth;
        Label desc = window.Text("", 34f, Spot.Fill(new Edges(80f, 90f, 80f, 60f))).In(Kit.Cream);
        desc.GameObject.Add<TextLinkOpener>();
        // The accept and close buttons call instance methods, so they are built here, where the
        // component exists.
        page.GameObject.Add<OverlayDialog>(dialog =>
        {
            dialog._prefWindow = window;
            dialog._prefTitlePlate = LayoutGroupAddons.AddTo(plate, _kTitleMargin, title);
            dialog._prefDesc = desc;
            dialog._prefTxtAccount = window.Text("", 27f, BottomLeft(56f, 40f, 250f, 36f));
            dialog._prefTxtVersion = window.Text("", 27f, BottomRight(56f, 40f, 250f, 36f));
            dialog._prefOkButton = window.Button(ButtonKind.Main, Bottom(56f, 440f, 124f), " ", size: 46f, does: dialog.OnAcceptClicked);
            dialog._prefAdChoice = GroupAdChoice.Build(window, Bottom(66f), ButtonKind.Main);
            dialog._prefCloseButton = window.Button(
                ButtonKind.Danger, TopRight(-26f, -44f, 88f, 86f), icon: "icons/signs.svg#Close", size: 34f, does: dialog.OnDismissClicked);
            dialog._prefCloseButton.GameObject.Add<BackButton>();
            // Created last, so that the shade lies over the window and its buttons while Popup
            // animates.
            dialog._prefClickProtector = page.Cover();
        });
    }

    void Write(DialogPage page)
    {
        _prefTitlePlate.SetText(page.Title);
        _prefTitlePlate.GameObject.SetActive(page.Title != "");
        _prefDesc.Text = page.Desc;
        _prefDesc.GameObject.SetActive(page.Desc != "");
        // These two labels stay active, so pages that don't seal the dialog must blank them.
        _prefTxtAccount.Text = page.IsSeal ? Account.I.accId.v ?? "" : "";
        _prefTxtVersion.Text = page.IsSeal ? $"{G.lang.version} {GameProcess.Current.Version}" : "";
        bool hasButtons = page.AcceptTitle != "" || page.IsPayment();
        _prefDesc.Rect.OffsetMin = _prefDesc.Rect.OffsetMin with { Y = hasButtons ? _kButtonsHeight : 60f };
        // The full height is 560. Without buttons it is 460, without a description 280, and with
        // neither 180.
        _prefWindow.Size = new Vector2(_kWidth, _kHeight - (page.Desc == "" ? _kDescHeight : 0f) - (hasButtons ? 0f : _kNoButtons));
        // ShowAdChoice leaves AcceptTitle empty, so the accept button and the offer's buttons,
        // which both sit at the bottom, don't appear together.
        _prefOkButton.GameObject.SetActive(page.AcceptTitle != "");
        _prefOkButton.Caption!.Text = page.AcceptTitle;
        _prefCloseButton.GameObject.SetActive(!page.IsCloseButtonHidden);
        _prefAdChoice.GameObject.SetActive(page.IsPayment());
        // Without an offer the group keeps its earlier callbacks, but it is already inactive here.
        if (page.Offer is { } offer)
        {
            PrepareOffer(offer);
        }
        UserInterface.Current.Focus.Set(page.AcceptTitle != "" ? _prefOkButton : null);
    }
}
