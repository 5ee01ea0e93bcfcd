using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>The button that offers something for a short break, as often as the badge on it says.</summary>
public sealed class ButtonAd : Component
{
    const string Icon = "icons/signs.svg#Clock";

    /// <summary>A text in another language may make it this much wider.</summary>
    const float MaxGrowth = 1.5f;

    Button _prefButton = null!;
    ButtonNotification _prefNotification = null!;

    Action? _onReward;
    string _placement = "";
    int _attemptsLeft;

    public static ButtonAd Build(Rect parent, float width, float height)
    {
        Button button = parent.Button(ButtonKind.Plain, Next(width, height), G.lang.adFreeReward, Icon, 28f);
        Widen(button);
        ButtonNotification badge = button.Rect.Badge(0);
        return button.GameObject.Add<ButtonAd>(ad =>
        {
            ad._prefButton = button;
            ad._prefNotification = badge;
            button.Does(ad.OnClicked);
        });
    }

    /// <param name="onReward">What the caller gives for each break.</param>
    /// <param name="placement">The name of the offer, as in <see cref="AdsManager"/>.</param>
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

    /// <summary>As far as the text needs it. One that is longer still breaks into lines.</summary>
    static void Widen(Button button)
    {
        Label text = button.Caption!;
        float room = text.MaxWidth;
        float most = (MaxGrowth - 1f) * button.Rect.Size.X;
        text.MaxWidth = room + most;
        float growth = (text.Block.TextSize.X - room).Clamped(0f, most);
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
