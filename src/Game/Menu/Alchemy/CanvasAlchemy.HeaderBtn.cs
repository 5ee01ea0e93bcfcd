/*
 * Builds and redraws one tab in the side column of the alchemy page. Build creates the button, its
 * texts, the rank block and the counter badge once. Show then sets what depends on the open group
 * and on the player's rank, so it has to run before a new tab is seen. The page calls Show for its
 * tabs in Refresh and writes the badge count there too.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

public sealed partial class CanvasAlchemy
{
    /// <summary>The tab of a boost group. The open one is taller and describes its group; a locked one shows the rank that opens it.</summary>
    sealed class HeaderBtn : Component
    {
        const float _kHeight = 98f;
        const float _kOpenHeight = 152f;
        const float _kTextLeft = 136f;

        static readonly Material _kGrey = Material.Grey();

        public ButtonNotification notification = null!;

        Image _prefIcon = null!;
        Label _prefTitle = null!;
        Label _prefDesc = null!;
        GameObject _prefGroupRankBlock = null!;

        public Button Button => Get<Button>()!;

        /// <param name="emblem">The boost whose icon stands for its group.</param>
        public static HeaderBtn Build(Rect column, LibAlchemy.BoostID emblem, Action does)
        {
            Button button = column.Line(Next(_kSideWidth, _kHeight), does);
            Rect row = button.Rect;
            (string title, string desc) = Describe(emblem.Group);
            button.Face!.CornerScale = 1.1f;
            return row.GameObject.Add<HeaderBtn>(tab =>
            {
                tab._prefIcon = row.Art(emblem.GetMeta()!.GetIconAddress(), Left(32f, 76f, 76f));
                tab._prefTitle = row.Bold(title, 38f, TopLeft(_kTextLeft, 12f, 440f, 74f));
                tab._prefDesc = row.Label(desc, UserInterface.Current.Kit.Text with { LineHeight = 1f }, TopLeft(_kTextLeft, 72f, 560f, 60f)).In(Kit.Cream);
                tab._prefDesc.VerticalAlign = Align.Start;
                Rect rankBlock = row.Row(4f, Right(24f));
                // The required rank is read once, while the tab is built; Show just turns the
                // whole block on or off.
                rankBlock.Icon($"icons/ranks.svg#{K.ManiaGrades.GetFg(LibAlchemy.GetRequiredRank(emblem.Group))}", 78f, Next());
                rankBlock.Icon("icons/signs.svg#Lock", 50f, Next());
                tab._prefGroupRankBlock = rankBlock.GameObject;
                tab.notification = row.Badge(0);
            });
        }

        public void Show(bool isOpen, bool isLocked)
        {
            Kit kit = UserInterface.Current.Kit;
            Button.Look = isOpen ? kit.OptionOn : kit.Row;
            // The three tabs with their gaps of 12 take 152 + 98 + 98 + 24 = 372, which stays
            // above the upgrade block that starts at 410.
            Button.Rect.Size = new Vector2(_kSideWidth, isOpen ? _kOpenHeight : _kHeight);
            // Face and icon get the same material so that they turn grey together; null brings the
            // normal drawing back.
            Button.Face!.Material = _prefIcon.Material = isLocked ? _kGrey : null;
            _prefTitle.Color = isLocked ? Kit.Faint : Kit.Cream;
            // The description ends at 72 + 60 = 132, which would stick out of a closed tab of 98
            // but fits the open one of 152.
            _prefDesc.GameObject.SetActive(isOpen);
            _prefGroupRankBlock.SetActive(isLocked);
        }
    }
}
