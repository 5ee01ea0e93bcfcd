using static Brimquaver.State.LibOracle;

namespace Brimquaver.Menu;

/// <summary>The card of one daily gift, in the strip or in the ceremony. It hides its reward until it is revealed or claimed.</summary>
public sealed partial class OracleGift : Button
{
    /// <summary>Raised with the card's index.</summary>
    [Fresh]
    public Action<int>? onGiftClicked;

    /// <summary>Raised with the index of the neighbour that an arrow key asks for.</summary>
    [Fresh]
    public Action<int>? onNeighbourRequested;

    const float _kTodayScale = 1.14f;

    static readonly Color _kClaimedColor = Color.Parse("#adadad");
    static readonly Color _kDimmed = Color.Parse("#8f9db8");

    /// <summary>By <see cref="GiftQuality"/>.</summary>
    static readonly (string Card, string Box, Color Color)[] _kSkins =
    [
        ("card", "GiftCommon", Color.White),
        ("card_epic", "GiftEnhanced", Color.Parse("#FFE600")),
        ("card_golden", "GiftEpic", Color.Parse("#F288FF")),
    ];

    AnimXRotation? _animShake;
    bool _showsAvailability;

    /// <summary>The day of the month's road, from 0.</summary>
    public int Index { get; private set; }

    /// <summary>Shows a day of the strip: claimed, today's, or still to come.</summary>
    public void Prepare(int index)
    {
        int today = LibOracle.I.GetClaimedGiftCount();
        bool isToday = index == today;
        Index = index;
        _showsAvailability = isToday;
        Sound = isToday ? Kit.ClickSound : "";
        SquashPower = isToday ? 0.05f : 0f;
        Transform.LocalScale = new Vector2(isToday ? _kTodayScale : 1f);
        _prefDay.Text = $"{G.lang.day} {index + 1}";
        _prefDay.Color = isToday ? Kit.Brown : Kit.Amber;
        _prefDayPlate.Picture = FindPicture(isToday ? "plate.svg#title_golden" : "plate.svg#level");
        _prefHighlight.SetActive(isToday);
        _prefCheck.SetActive(index < today);
        _prefLock.SetActive(index > today);
        _prefClaimBtn.SetActive(false);
        _prefTimeLeft.SetActive(false);
        _prefFrame.Tint = _prefBox.Tint = index > today ? _kDimmed : Color.White;
        SetCardSkin(GetGiftBaseQuality(index));
        if (index < today)
        {
            ShowReward(LibOracle.I.GetPastDailyGift(index));
            _prefFrame.Picture = FindPicture("card.svg#card_off");
            _prefTitlePlate.SetActive(false);
            _prefTitle.In(_kClaimedColor).Text = G.lang.claimed;
        }
        ShowAvailability();
    }

    /// <summary>Shows the wrapped gift alone, for the ceremony.</summary>
    public void PrepareEnchancement(int index)
    {
        Prepare(index);
        _showsAvailability = false;
        _prefDayPlate.GameObject.SetActive(false);
        _prefClaimBtn.SetActive(false);
    }

    /// <summary>Shows the gift wrapped in the colours of a quality.</summary>
    public void SetCardSkin(GiftQuality quality)
    {
        (string card, string box, Color color) = _kSkins[(int)quality];
        _prefFrame.Picture = FindPicture($"card.svg#{card}");
        _prefBox.Picture = FindPicture($"icons/signs.svg#{box}");
        _prefBox.Enabled = true;
        _prefReward.SetActive(false);
        // The epic title's colour is hard to read on the golden card.
        _prefTitlePlate.SetActive(quality == GiftQuality.EPIC);
        _prefTitle.In(color).Text = quality switch
        {
            GiftQuality.EPIC => G.lang.epicGift,
            GiftQuality.ENHANCED => G.lang.enhancedGift,
            _ => G.lang.commonGift,
        };
    }

    /// <summary>The picture of the frame.</summary>
    public Picture? GetCardSkin() => _prefFrame.Picture;

    public void ShakeBox() => (_animShake ??= _prefBox.Transform.MakeShake()).Play(startFrom: 0f);

    /// <summary>Unwraps today's gift.</summary>
    public void RevealRewards()
    {
        LibCurrency.Counter? reward = LibOracle.I.GetTodayGift()?.counter;
        ShowReward(reward);
        _prefTitle.Text = reward?.GetData()?.meta.GetTitle() ?? reward?.GetCurrency()?.GetTitle() ?? "";
        _prefReward.Transform.Pop(from: 0f, time: 0.35f);
        _prefRevealFlash.Play(Color.White);
    }

    public void OnClicked() => onGiftClicked?.Invoke(Index);

    protected override bool OnDirection(Direction direction)
    {
        if (onNeighbourRequested == null || direction is not (Direction.Left or Direction.Right))
        {
            return false;
        }
        onNeighbourRequested(Index + (direction == Direction.Left ? -1 : 1));
        return true;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        ShowAvailability();
    }

    static Picture FindPicture(string name) => UserInterface.Current.Kit.Find(name);

    void ShowAvailability()
    {
        if (_showsAvailability)
        {
            bool isAvailable = LibOracle.I.IsDailyGiftAvailable();
            _prefClaimBtn.SetActive(isAvailable);
            _prefTimeLeft.SetActive(!isAvailable);
            _prefLock.SetActive(!isAvailable);
        }
    }

    void ShowReward(LibCurrency.Counter? reward)
    {
        _prefBox.Enabled = false;
        _prefReward.SetActive(reward != null);
        _prefRewardCount.Text = $"x{reward?.count.ToThousands(' ')}";
        _prefCurrency.Picture = reward?.GetCurrency() is { } currency ? AddressManager.I.GetSprite(currency.iconPath) : null;
        _prefToken.GameObject.SetActive(reward?.GetData() != null);
        if (reward?.GetData() is { } token)
        {
            _prefToken.SetData(token);
        }
    }
}
