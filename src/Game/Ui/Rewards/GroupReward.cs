using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>One slot of the reward screen.</summary>
public sealed class GroupReward : Component
{
    const float MedalSize = 264f;
    const float TokenSize = 324f;
    const float PopTime = 0.35f;

    readonly AnimXScale _animScale = new();

    Image _prefMedal = null!;
    Image _prefIcon = null!;
    TokenFrame _prefTokenFrame = null!;
    LayoutGroupAddons _prefTextBack = null!;

    public static GroupReward Build(Rect parent)
    {
        Rect slot = parent.Place(Middle(10f, 10f), "Reward");
        PageLight.Build(slot, Middle(), PageLight.kGolden.Faded(0.6f), 300f);
        Image medal = slot.Picture("control.svg#medal_plain", Middle(MedalSize, MedalSize));
        Image icon = slot.Place(Middle(170f, 170f), "Icon").GameObject.Add<Image>();
        TokenFrame token = TokenFrame.BuildPlain(slot, Middle(TokenSize, TokenSize));
        Rect plate = slot.Plate("title", Middle(286f, 76f).Moved(0f, 214f), 0.95f);
        Label title = plate.Bold("", 36f, Middle(0f, 76f));
        title.MaxWidth = 350f;
        return slot.GameObject.Add<GroupReward>(group =>
        {
            group._prefMedal = medal;
            group._prefIcon = icon;
            group._prefTokenFrame = token;
            group._prefTextBack = LayoutGroupAddons.AddTo(plate, sideMargin: 45f, title);
        });
    }

    public void Animate(RewardInfo reward)
    {
        GameObject.SetActive(true);
        LibToken.Data? token = reward.MakeToken();
        _prefTokenFrame.GameObject.SetActive(token != null);
        _prefMedal.Enabled = token == null;
        _prefIcon.Enabled = token == null;
        if (token != null)
        {
            _prefTokenFrame.SetData(token);
        }
        else if (reward.GetCurrency() is { } currency)
        {
            _prefIcon.Picture = AddressManager.I.GetSprite(currency.iconPath);
        }
        _prefTextBack.Get<Image>()!.Picture = UserInterface.Current.Kit.Find($"plate.svg#{(token == null ? "title" : "title_golden")}");
        _prefTextBack.SetColor(token == null ? Kit.Cream : Kit.Brown);
        _prefTextBack.SetText(reward.GetDesc());
        _animScale.Play(startFrom: 0f);
        _animScale.ForceAnimateFrame(0f, callUpdates: false);
    }

    public void Clear() => GameObject.SetActive(false);

    protected override void OnCreated()
    {
        _animScale.Init(PopTime, Transform, Vector2.Zero, Vector2.One, UMath.Easing.OUT_QUAD);
        Clear();
    }
}
