using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>A button that offers a reward for a <see cref="ShortBreak"/>. Its badge shows the remaining uses.</summary>
public sealed class ButtonAd : Component
{
    const string _kIcon = "icons/signs.svg#Clock";

    /// <summary>The maximum factor by which a long translation may widen the button.</summary>
    const float _kMaxGrowth = 1.5f;

    Button _prefButton = null!;
    ButtonNotification _prefNotification = null!;

    Action? _onReward;
    string _placement = "";
    int _attemptsLeft;

    public static ButtonAd Build(Rect parent, float width, float height)
    {
        Button button = parent.Button(ButtonKind.Plain, Next(width, height), G.lang.adFreeReward, _kIcon, 28f);
        Widen(button);
        ButtonNotification badge = button.Rect.Badge(0);
        return button.GameObject.Add<ButtonAd>(ad =>
        {
            ad._prefButton = button;
            ad._prefNotification = badge;
            button.Does(ad.OnClicked);
        });
    }

    /// <param name="onReward">Called after each completed break to grant the reward.</param>
    /// <param name="placement">The offer's name, one of the constants in <see cref="AdsManager"/>.</param>
    public void Prepare(Action onReward, string placement, int attemptsLeft)
    {
        _onReward = onReward;
        _placement = placement;
        _attemptsLeft = attemptsLeft;
        UpdateState();
    }

    public void UpdateState()
    {
        _prefButton.IsEnabled = _attemptsLeft > 0;
        _prefNotification.Count = _attemptsLeft;
    }

    /// <summary>Widens the button to fit its caption. Text beyond the maximum width wraps.</summary>
    static void Widen(Button button)
    {
        Label text = button.Caption!;
        float room = text.MaxWidth;
        float maxExtra = (_kMaxGrowth - 1f) * button.Rect.Size.X;
        text.MaxWidth = room + maxExtra;
        float growth = (text.Block.TextSize.X - room).Clamped(0f, maxExtra);
        text.MaxWidth = room + growth;
        button.Rect.Size += new Vector2(growth, 0f);
    }

    void OnClicked()
    {
        if (AdsManager.ShowAd(OnAdWatched))
        {
            Analytics.AdClicked(_placement);
        }
        else
        {
            CanvasWarning.I.Show(G.lang.adIsUnavailable, playNegativeSFX: false);
        }
    }

    void OnAdWatched()
    {
        _attemptsLeft--;
        UpdateState();
        _onReward?.Invoke();
    }
}
