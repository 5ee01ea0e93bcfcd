/*
 * Shows one reward of the trophy road and passes on the wish to claim it. PageTrophies calls Show
 * with a new index whenever it reuses the card; Show fetches the reward, and SetCounter draws it
 * as a token or a currency and then as claimed, claimable or locked. Because cards are reused,
 * each step also switches off what an earlier reward may have left on. A click asks LibHunting
 * again instead of relying on what is drawn.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>A card on the trophy road. It is recycled to show other rewards as the road scrolls.</summary>
public sealed class HuntTrophy : Button
{
    /// <summary>The index of the reward that it shows, or -1 before the first.</summary>
    public int index = -1;

    Action<HuntTrophy> _onClaim = null!;
    Image _prefCard = null!;
    PageLight _prefLight = null!;
    Group _prefReward = null!;
    TokenFrame _prefToken = null!;
    Image _prefIcon = null!;
    Label _prefTextCount = null!;
    Label _prefTextName = null!;
    GameObject _prefBtnClaim = null!;
    GameObject _prefGroupClaimed = null!;
    GameObject _prefGroupLocked = null!;

    public static HuntTrophy Build(Rect parent, Spot spot, Action<HuntTrophy> onClaim)
    {
        Rect place = parent.Place(spot, "Trophy");
        place.GameObject.Add<Shade>().CatchesPointers = true;
        return place.GameObject.Add<HuntTrophy>(trophy =>
        {
            trophy._onClaim = onClaim;
            trophy.SquashPower = 0.05f;
            trophy.FillBody(place.Place(Fill(), "Body"));
        });
    }

    public void Show(int rewardIndex)
    {
        index = rewardIndex;
        (LibCurrency.Counter reward, bool isClaimed, _) = LibHunting.I.GetRewardInfo(index);
        // With 3 rewards reached, indices 0 to 2 count as having enough trophies.
        SetCounter(reward, isEnoughTokens: index < LibHunting.GetReachedRewardsCount(), isClaimed);
    }

    /// <param name="isEnoughTokens">Whether the player has the trophies for this reward.</param>
    public void SetCounter(LibCurrency.Counter counter, bool isEnoughTokens, bool isClaimed)
    {
        if (counter.GetData() is { } token)
        {
            SetToken(token);
        }
        else if (counter.GetCurrency() is { } currency)
        {
            SetCurrency(currency);
        }
        _prefTextCount.Text = $"x{counter.count}";
        // The order matters: SetClaimed resets the light, the button and the lock, and
        // ShowClaimButton then overrides them for a reward that is ready. Swapped, the claim
        // button would vanish again.
        SetClaimed(isClaimed);
        if (isEnoughTokens && !isClaimed)
        {
            ShowClaimButton();
        }
    }

    public void SetToken(LibToken.Data data)
    {
        // Icon and token frame occupy nearly the same spot, so showing one must hide the other.
        _prefIcon.Enabled = false;
        _prefToken.GameObject.SetActive(true);
        _prefToken.SetData(data);
        _prefTextName.Text = data.meta.GetTitle();
    }

    public void SetCurrency(LibCurrency.Currency currency)
    {
        _prefIcon.Enabled = true;
        _prefToken.GameObject.SetActive(false);
        _prefIcon.Picture = AddressManager.I.GetSprite(currency.iconPath);
        _prefTextName.Text = currency.GetTitle();
    }

    /// <summary>Shows the reward as claimed or as locked, without the claim button.</summary>
    public void SetClaimed(bool isClaimed)
    {
        // Fades only the reward's picture and texts. The check mark lies outside this group and
        // stays fully visible.
        _prefReward.Alpha = isClaimed ? 0.5f : 1f;
        _prefCard.Picture = UserInterface.Current.Kit.Find(isClaimed ? "card.svg#card_off" : "card.svg#card");
        _prefLight.Enabled = false;
        _prefBtnClaim.SetActive(false);
        _prefGroupClaimed.SetActive(isClaimed);
        _prefGroupLocked.SetActive(!isClaimed);
    }

    /// <summary>
    /// Expects SetClaimed(false) to have run just before, since it does not hide the check mark or
    /// restore the reward's alpha itself.
    /// </summary>
    public void ShowClaimButton()
    {
        _prefCard.Picture = UserInterface.Current.Kit.Find("card.svg#card_on");
        _prefLight.Enabled = true;
        _prefBtnClaim.SetActive(true);
        _prefGroupLocked.SetActive(false);
    }

    /// <summary>
    /// Hands over the card itself, so the receiver reads the index that it holds at the moment of
    /// the press.
    /// </summary>
    public void OnClaimPressed() => _onClaim(this);

    protected override void OnClick()
    {
        if (LibHunting.I.CanClaimReward(index))
        {
            OnClaimPressed();
        }
        else if (!LibHunting.I.GetRewardInfo(index).IsClaimed)
        {
            // Reached for a reward that is neither claimable nor claimed, and explains the
            // trophies. A click on a claimed one does nothing.
            OverlayDialog.I.ShowInfo(G.lang.huntTrophies, G.lang.huntTrophiesDesc);
        }
    }

    void FillBody(Rect body)
    {
        _prefLight = PageLight.Build(body, Middle(), PageLight.kWarm.Faded(0.6f), 340f);
        _prefCard = body.Picture("card.svg#card", Fill(), 0.9f);
        // Everything that fades after a claim has to be placed under this group.
        Rect reward = body.Place(Fill(), "Reward");
        _prefReward = reward.GameObject.Add<Group>();
        _prefToken = TokenFrame.BuildPlain(reward, Top(44f, 170f, 170f));
        _prefIcon = reward.Place(Top(54f, 150f, 150f), "Icon").GameObject.Add<Image>();
        _prefTextCount = reward.Bold("", 52f, Top(218f, 260f, 64f));
        _prefTextName = reward.Text("", 28f, Top(280f, 270f, 76f));
        Rect claim = body.Picture("button.svg#main", Bottom(26f, 250f, 92f), 0.84f).Rect;
        claim.Bold(G.lang.claim, 38f, Fill(new Edges(22f, 8f, 22f, 18f))).In(Kit.Brown);
        // Claim button, check mark and lock share the bottom of the card. After SetCounter exactly
        // one of them is active.
        _prefBtnClaim = claim.GameObject;
        _prefGroupClaimed = body.Icon("icons/signs.svg#Check", 68f, Bottom(40f)).GameObject;
        _prefGroupLocked = body.Icon("icons/signs.svg#Lock", 60f, Bottom(44f)).GameObject;
    }
}
