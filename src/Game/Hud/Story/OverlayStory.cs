using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Hud;

/// <summary>Shows chapter intros and the oracle's messages during a level. The level is paused until the player has read them.</summary>
public sealed partial class OverlayStory : CanvasSingleton
{
    const float _kTitleDelay = 1.5f;
    const float _kTitleTime = 1f;
    const float _kQuoteDelay = 0.25f;
    const float _kQuoteTime = 2.75f;

    /// <summary>Seconds during which input is ignored, so that presses meant for the fight don't dismiss a message.</summary>
    const float _kReadingTime = 0.5f;

    readonly AnimXFloat _animLeave = new(0.4f, 0f, 1f, UMath.Easing.IN_QUAD, isFixedUpdate: false);
    readonly Queue<(string Text, Action? OnRead)> _tutorialTexts = [];

    /// <summary>The current animation of the chapter intro. A click skips to its end.</summary>
    AnimX? _anim;

    /// <summary>Called on the click that dismisses the current intro or message.</summary>
    Action? _onFinished;

    bool _isMessageShown;

    bool _isClickIgnored;
    bool _hasOracleVoiced;

    /// <summary>Returns the scene's instance, creating it if necessary.</summary>
    public static OverlayStory Create()
    {
        OverlayStory story = GetInstance<OverlayStory>() ?? Template.Find(AddressLib.Level.overlayStory)!.Make().Get<OverlayStory>()!;
        // The overlay can be used while its scene is still being built.
        story.EnsureCreated();
        return story;
    }

    /// <summary>Shows the intro of the chapter that starts with this level.</summary>
    /// <param name="onEnded">Called when the player dismisses the intro.</param>
    public void ShowIntro(Action onEnded)
    {
        int chapter = LevelController.I?.IsTutorial == true ? 0 : Adventure.I.CycleIndex + 1;
        string quote = G.lang.chaptersLore.Split('\n').ElementAtOrDefault(chapter) ?? "...";
        ShowIntro(chapter, G.lang.quotationF.Format(quote), $"– {G.lang.chapterLoreTag}");
        _onFinished = () => ActivateLevelController(onEnded);
    }

    /// <summary>Types out the chapter title, then fades in the quote.</summary>
    public void ShowIntro(int chapter, string desc, string descTag)
    {
        _prefGroupMessage.GameObject.SetActive(false);
        _prefGroupIntro.GameObject.SetActive(true);
        _prefTxtChapterDesc.Text = desc;
        _prefTxtChapterDescTag.Text = descTag;
        _prefTxtChapterDesc.Tint = _prefTxtChapterDescTag.Tint = Color.White.Faded(0f);
        string title = $"{G.lang.chapter} {chapter}";
        AnimX typing = new() { length = _kTitleTime, delay = _kTitleDelay };
        typing.onUpdate = () => Type(title, typing.Progress);
        typing.onCompleted = AnimateQuote;
        Type(title, progress: 0f);
        Open();
        _anim = typing;
        _anim.Play();
    }

    /// <summary>Adds a message to the end of the queue.</summary>
    /// <param name="onRead">Called when the player dismisses the message.</param>
    public void QueueTutorial(string text, Action? onRead = null) => _tutorialTexts.Enqueue((text, onRead));

    /// <summary>Shows the next queued message, replacing the current one.</summary>
    public void ShowTutorialText()
    {
        if (!_tutorialTexts.TryDequeue(out (string Text, Action? OnRead) message))
        {
            return;
        }
        _prefGroupIntro.GameObject.SetActive(false);
        _prefGroupMessage.GameObject.SetActive(true);
        _animLeave.Stop(AnimX.StopType.STOP);
        SetSlideOffset(0f);
        if (!_isMessageShown && !_hasOracleVoiced)
        {
            AnimateCanvasGroup(isShow: true);
            SlideDown(_prefGroupOracle, _kOracleSlideDistance);
        }
        if (!_hasOracleVoiced.Block(true))
        {
            SFX.Play("oracle_appears");
        }
        _prefTxtTutorialDesc.Text = message.Text;
        SlideDown(_prefGroupText, _kTextSlideDistance);
        SFX.Play("oracle_line");
        _onFinished = message.OnRead;
        _isMessageShown = true;
        _isClickIgnored = true;
        this.Delay(_kReadingTime, () => _isClickIgnored = false, isFixed: false, NONE);
        Open();
    }

    public void ShowTutorialText(string text, Action? onRead = null)
    {
        QueueTutorial(text, onRead);
        ShowTutorialText();
    }

    /// <summary>Shows a message now, or queues it if another one is showing.</summary>
    public void TryShowTutorial(string text, Action? onRead = null)
    {
        QueueTutorial(text, onRead);
        if (!_isMessageShown)
        {
            ShowTutorialText();
        }
    }

    public void OnClicked()
    {
        if (_anim is { IsPlaying: true } playing)
        {
            playing.Stop(AnimX.StopType.RESET_TO_END);
            playing.onCompleted?.Invoke();
            return;
        }
        if (_isClickIgnored)
        {
            return;
        }
        Action? action = _onFinished;
        _onFinished = null;
        if (!_isMessageShown)
        {
            action?.Invoke();
            return;
        }
        _isMessageShown = false;
        if (_tutorialTexts.Count == 0)
        {
            TimeX.RemoveTimeScale(this);
        }
        action?.Invoke();
        // The callback may have shown another message.
        if (_isMessageShown)
        {
            return;
        }
        if (_tutorialTexts.Count > 0)
        {
            ShowTutorialText();
        }
        else
        {
            HideOracle();
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SetVisible(false, animate: false);
    }

    /// <summary>Shows the continue hint only while a click would advance.</summary>
    protected override void OnFrame()
    {
        _prefIntroHint.GameObject.SetActive(_anim is not { IsPlaying: true });
        _prefMessageHint.GameObject.SetActive(!_isClickIgnored);
    }

    protected override void OnDestroyed()
    {
        TimeX.RemoveTimeScale(this);
        base.OnDestroyed();
    }

    /// <summary>Shows the overlay, pauses the level and takes the keyboard focus.</summary>
    void Open()
    {
        SetVisible(true, animate: false);
        TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
        UserInterface.Current.Focus.Set(_prefPage);
    }

    void HideOracle()
    {
        _hasOracleVoiced = false;
        TimeX.RemoveTimeScale(this);
        SetRaycastActive(false);
        AnimateCanvasGroup(isShow: false);
        _animLeave.onUpdate = () => SetSlideOffset(_animLeave.GetValue());
        _animLeave.Play(startFrom: 0f);
    }

    /// <summary>Moves the oracle and the text up: 0 is their resting position, 1 is where they slide in from.</summary>
    void SetSlideOffset(float share)
    {
        _prefGroupOracle.SetPosY(_kOracleSlideDistance * share);
        _prefGroupText.SetPosY(_kTextSlideDistance * share);
    }

    /// <summary>Shows part of the title. The rest is transparent, which keeps the layout stable.</summary>
    void Type(string title, float progress)
    {
        int typed = (progress * (2f - progress) * title.Length).Round();
        _prefTxtChapterTitle.Text = title[..typed] + title[typed..].WrapTextWithColorTag("#00000000");
    }

    void AnimateQuote()
    {
        SFX.Play("chapter_intro");
        AnimXColor quote = new()
        {
            delay = _kQuoteDelay,
            length = _kQuoteTime,
            easing = UMath.Easing.OUT_CUBIC,
            from = "FFAB0000".ToHexColor(),
        };
        quote.targetsText.AddRange([_prefTxtChapterDesc, _prefTxtChapterDescTag]);
        _anim = quote;
        quote.Play();
    }

    void ActivateLevelController(Action onEnded)
    {
        HideOracle();
        onEnded();
    }

    [Template(AddressLib.Level.overlayStory)]
    static void Build(GameObject root) => Canvas.AddTo(root, _kOrder, Fill);
}
