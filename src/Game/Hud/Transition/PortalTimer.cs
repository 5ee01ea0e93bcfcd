using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>The time limit of the next level: large after a survival level, and small beside the next fight after a boss level.</summary>
sealed class PortalTimer : Component
{
    const float _kPopTime = 0.3f;
    const float _kMoveTime = 0.2f;

    /// <summary>The small timer's scale beside the visions and on the preparation page.</summary>
    const float _kVisionsScale = 0.5f;
    const float _kPreparationScale = 0.54f;

    const float _kDigitWidth = 118f;

    Rect _prefGroup = null!;
    PageLight _prefLight = null!;
    Rect _prefClock = null!;
    Label _prefTxtTimer = null!;
    Label _prefTimeDepleated = null!;

    /// <summary>Returns the seconds that alchemy adds to every level.</summary>
    public static int GetBoost() => LibAlchemy.I.GetBoostValue(LibAlchemy.PermaBoostID.TIME).FloorToInt();

    public static PortalTimer Build(Rect page)
    {
        Rect group = page.Place(Middle(600f, 600f), "Timer");
        return group.GameObject.Add<PortalTimer>(made =>
        {
            made._prefGroup = group;
            made._prefLight = PageLight.Build(group, Middle(), PageLight.kWarm.Faded(0.35f), 420f);
            made._prefClock = group.Icon("icons/signs.svg#Clock", 130f, Middle()).Rect;
            made._prefTxtTimer = group.Title("", 220f, Middle(520f, 260f));
            made._prefTimeDepleated = group.Title("", 96f, Middle(300f, 120f).Moved(0f, 180f)).In(Kit.Red);
        });
    }

    /// <summary>Shows the timer in the middle of the screen, below its clock.</summary>
    public void ShowLarge(int seconds)
    {
        Show(seconds, new Vector2(0f, 20f), isLarge: true);
        _prefClock.AnchoredPosition = new Vector2(0f, 150f);
        _prefTxtTimer.Rect.AnchoredPosition = new Vector2(0f, -10f);
        Transform.Pop(from: 0.6f, _kPopTime);
    }

    /// <summary>Shows the timer to the right of its clock.</summary>
    /// <param name="position">Measured from the middle of the screen.</param>
    public void ShowSmall(int seconds, Vector2 position)
    {
        Show(seconds, position, isLarge: false);
        _prefClock.AnchoredPosition = new Vector2(-20f - _prefTxtTimer.Text.Length * _kDigitWidth / 2f, 0f);
        _prefTxtTimer.Rect.AnchoredPosition = new Vector2(104f, 0f);
        PageMotion.Start(new AnimXScale(_kMoveTime, Transform, 0f, _kVisionsScale, UMath.Easing.OUT_QUAD, isFixedUpdate: false));
    }

    public void AnimateDepleting(int seconds, int lost)
    {
        _prefTxtTimer.Text = $"{seconds}";
        _prefTimeDepleated.Text = $"-{lost}";
        _prefTxtTimer.Transform.Pop(from: 1.25f, _kPopTime);
        _prefTimeDepleated.Transform.Pop(from: 3f, _kPopTime);
        SFX.Play("bonus_negative");
    }

    /// <summary>Moves the small timer to the preparation page.</summary>
    /// <param name="position">Measured from the middle of the right edge, which it then follows when the window is resized.</param>
    public void MoveToRightEdge(Vector2 position)
    {
        Vector2 from = _prefGroup.AnchoredPosition - new Vector2(_prefGroup.Parent!.Size.X / 2f, 0f);
        _prefGroup.AnchorMin = _prefGroup.AnchorMax = new Vector2(1f, 0.5f);
        PageMotion.Start(
            new AnimXPosition(_kMoveTime, _prefGroup, from, position, UMath.Easing.OUT_QUAD, substeps: null, isFixedUpdate: false),
            new AnimXScale(_kMoveTime, Transform, Transform.LocalScale.X, _kPreparationScale, UMath.Easing.OUT_QUAD, isFixedUpdate: false));
    }

    void Show(int seconds, Vector2 position, bool isLarge)
    {
        GameObject.SetActive(true);
        _prefGroup.AnchorMin = _prefGroup.AnchorMax = new Vector2(0.5f);
        _prefGroup.AnchoredPosition = position;
        _prefLight.Enabled = isLarge;
        _prefClock.Size = new Vector2(isLarge ? 130f : 192f);
        _prefTxtTimer.Text = $"{seconds}";
        _prefTimeDepleated.Text = "";
    }
}
