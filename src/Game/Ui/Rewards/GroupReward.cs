/*
 * Shows one reward as either a token in its frame or a currency icon on a medal, above a shared
 * title plate, and pops it in. Build creates both looks once, and OnCreated hides the slot until a
 * reward arrives. Animate picks the look from the reward, and both paths go through Prepare, which
 * wakes the slot, switches the look and restarts the pop. A slot can therefore be refilled without
 * calling Clear in between.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>One slot of the reward screen.</summary>
public sealed class GroupReward : Component
{
    const float _kMedalSize = 264f;
    const float _kTokenSize = 324f;
    const float _kPopTime = 0.35f;

    readonly AnimXScale _animScale = new();

    Image _prefMedal = null!;
    Image _prefIcon = null!;
    TokenFrame _prefTokenFrame = null!;
    LayoutGroupAddons _prefTextBack = null!;

    public static GroupReward Build(Rect parent)
    {
        Rect slot = parent.Place(Middle(10f, 10f), "Reward");
        PageLight.Build(slot, Middle(), PageLight.kGolden.Faded(0.6f), 300f);
        Image medal = slot.Picture("control.svg#medal_plain", Middle(_kMedalSize, _kMedalSize));
        Image icon = slot.Place(Middle(170f, 170f), "Icon").GameObject.Add<Image>();
        TokenFrame token = TokenFrame.BuildPlain(slot, Middle(_kTokenSize, _kTokenSize));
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
        // MakeToken returns null for a currency, which selects the other branch. A token arrives
        // as a copy wearing the reward's skin, so that skin is shown even if another is worn now.
        if (reward.MakeToken() is { } token)
        {
            AnimateData(token, reward.GetDesc());
        }
        else
        {
            AnimateCurrency(reward.GetCurrency(), reward.GetDesc());
        }
    }

    public void AnimateData(LibToken.Data token, string desc)
    {
        Prepare(desc, isToken: true);
        _prefTokenFrame.SetData(token);
    }

    public void AnimateCurrency(LibCurrency.Currency? currency, string desc)
    {
        Prepare(desc, isToken: false);
        // Assigned even when there is no currency, so that a reused slot drops the previous
        // reward's sprite.
        _prefIcon.Picture = currency == null ? null : AddressManager.I.GetSprite(currency.iconPath);
    }

    public void Clear() => GameObject.SetActive(false);

    protected override void OnCreated()
    {
        _animScale.Init(_kPopTime, Transform, Vector2.Zero, Vector2.One, UMath.Easing.OUT_QUAD);
        Clear();
    }

    void Prepare(string desc, bool isToken)
    {
        GameObject.SetActive(true);
        _prefTokenFrame.GameObject.SetActive(isToken);
        _prefMedal.Enabled = _prefIcon.Enabled = !isToken;
        _prefTextBack.Get<Image>()!.Picture = UserInterface.Current.Kit.Find(isToken ? "plate.svg#title_golden" : "plate.svg#title");
        _prefTextBack.SetColor(isToken ? Kit.Brown : Kit.Cream);
        _prefTextBack.SetText(desc);
        _animScale.Play(startFrom: 0f);
        // Applies the starting scale at once. Otherwise a reused slot could appear at the full
        // size left by its last pop.
        _animScale.ForceAnimateFrame(0f, callUpdates: false);
    }
}
