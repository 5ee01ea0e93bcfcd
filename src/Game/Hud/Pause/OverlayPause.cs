/*
 * Covers the level with two sliding halves and stops the gameplay time while it is open. AddTo
 * builds the overlay, OnFrame opens or closes it on the pause key or a lost window focus, and
 * SetVisible does the actual switch, including the time scale and the animations. Whether the
 * canvas is enabled is the paused state itself, so no separate flag can disagree with it. The exit
 * button goes through Leave, which closes the overlay after the level has been told.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>The pause screen. It also opens when the window loses focus while a hero is in play.</summary>
public sealed class OverlayPause : CanvasSingleton
{
    const float _kSlideTime = 0.15f;
    const float _kDarkness = 0.75f;

    /// <summary>Distance that each half slides in, in canvas units.</summary>
    const float _kSlideDistance = 700f;

    /// <summary>Seconds for the golden seam between the halves to fade in.</summary>
    const float _kSeamFadeTime = 0.25f;
    const float _kDrawnWidth = 1920f;

    /// <summary>Above the HUD, below dialogs.</summary>
    const int _kOrder = 60;

    /// <summary>
    /// Animations started by the last opening, kept so that the next SetVisible can end them.
    /// </summary>
    readonly List<AnimX> _playingAnims = [];

    Rect _prefLeftSide = null!;
    Rect _prefRightSide = null!;
    Shade _prefBg = null!;
    Group _prefSeam = null!;
    Image _prefSoundImg = null!;
    TokenFrame _prefHunter = null!;
    Label _prefTxtDifficulty = null!;
    /// <summary>
    /// The left half, the right half and the seam, which must be stretched by the same factor to
    /// keep meeting.
    /// </summary>
    List<Rect> _prefShards = [];

    public static OverlayPause? I => GetInstance<OverlayPause>();

    static PlayerActions Actions => GameHost.I.Actions;

    public bool IsPaused() => GetCanvas().Enabled;

    public void SetVisible(bool isVisible)
    {
        // Jumps unfinished animations to their end, so closing and reopening within the slide does
        // not leave a half or the seam stuck midway.
        _playingAnims.ForEach(static anim => anim.Stop(AnimX.StopType.RESET_TO_END));
        _playingAnims.Clear();
        SetVisible(isVisible, animate: false);
        if (isVisible)
        {
            // The overlay itself is the key of this scale, so closing it removes only its own stop
            // and leaves those of other screens in place.
            TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
            MusicPlayer.I?.pitch.Clear(shouldUpdate: true);
            ShowRun();
            UserInterface.Current.Focus.Set(null);
            // Stretch the art in windows wider than it was drawn for.
            float width = MathF.Max(GetCanvas().Rect.Size.X / _kDrawnWidth, 1f);
            // A canvas 2400 wide gives 2400 / 1920 = 1.25. Narrower ones keep 1, so the art is cut
            // at the sides rather than squeezed.
            _prefShards.ForEach(shard => shard.Transform.LocalScale = new Vector2(width, 1f));
            SlideIn(_prefLeftSide, -_kSlideDistance);
            SlideIn(_prefRightSide, _kSlideDistance);
            AnimXColor darkening = new() { length = _kSlideTime, from = new ColorF(1f, 1f, 1f, 0f) };
            darkening.targetsImage.Add(_prefBg);
            Play(darkening);
            // Waits for the halves to meet: it starts at 0.15 seconds and ends at 0.4.
            AnimXColor seamFade = new() { length = _kSeamFadeTime, delay = _kSlideTime, from = new ColorF(1f, 1f, 1f, 0f) };
            seamFade.targetsCanvasGroups.Add(_prefSeam);
            Play(seamFade);
        }
        else
        {
            TimeX.RemoveTimeScale(this);
        }
    }

    /// <summary>Toggles music and sound effects separately, so they stay different if they were.</summary>
    public void OnSoundBtnClicked()
    {
        Settings.I.isMusicOn.Set(!Settings.I.isMusicOn.Get());
        Settings.I.isSFXOn.Set(!Settings.I.isSFXOn.Get());
        MusicPlayer.I?.UpdateMute();
        ShowSound();
    }

    /// <summary>Leaves the level. Asks first if that ends a run or costs a hunt's life.</summary>
    public void OnExitBtnClicked()
    {
        LevelController level = LevelController.I!;
        bool isAdventure = G.levelContext.type == G.LevelContext.Type.ADVENTURE;
        Action leave = isAdventure ? level.OnGivenUp : level.CloseLevel;
        // Binds as won, or neither adventure nor hunt. The question therefore appears only in an
        // adventure or a hunt that is not yet won.
        if (level.IsWon || !isAdventure && G.levelContext.type != G.LevelContext.Type.HUNTING)
        {
            Leave(leave);
            return;
        }
        OverlayDialog.I.ShowOk(isAdventure ? G.lang.areYouSureQuit : G.lang.giveUp, "", G.lang.confirm, () => Leave(leave));
    }

    /// <summary>
    /// Needs the fields that the callback in AddTo fills, since both calls below use them.
    /// </summary>
    protected override void OnCreated()
    {
        base.OnCreated();
        // Also removes a time scale that was never set, so that removal has to work without one.
        SetVisible(false);
        ShowSound();
    }

    protected override void OnFrame()
    {
        if (GetInstance<OverlayDialog>()?.GetCanvas().Enabled == true)
        {
            // Escape closes only the dialog.
            return;
        }
        // Checked only while closed, so that the pause key can still close an open overlay.
        // Without a level neither pattern matches, and the overlay may open.
        if (!IsPaused() && LevelController.I is { IsPaused: true } or { IsHeroGone: true })
        {
            // Another overlay has already paused the level, or is about to.
            return;
        }
        // Losing focus can only open the overlay. When the window is active again it stays open
        // until the player continues.
        bool hasLostFocus = GameHost.I.Controls.IsAway && InputMain.I?.Target != null;
        if (hasLostFocus && !IsPaused())
        {
            SetVisible(true);
        }
        else if (Actions.Pause.InFrame.TakePress())
        {
            SetVisible(!IsPaused());
        }
    }

    protected override void OnDestroyed()
    {
        // Leaving the scene with the overlay open would otherwise keep the gameplay layers
        // stopped.
        TimeX.RemoveTimeScale(this);
        base.OnDestroyed();
    }

    void Leave(Action leave)
    {
        // The level is told first, while its time still stands still and the overlay still covers
        // it.
        leave();
        SetVisible(false);
    }

    /// <summary>Shows the current hero and difficulty.</summary>
    void ShowRun()
    {
        // The narrowest windows would cut the portrait in half.
        _prefHunter.GameObject.SetActive(GetCanvas().Rect.Size.X > 1700f);
        // Falls back to the squad's main hero when no hero is in the level.
        _prefHunter.SetData(LibHero.I.GetData((LevelController.CurrentHero?.data ?? LevelSquad.I.heroData).id)!);
        int difficulty = OverlayLevel.I?.Difficulty ?? 0;
        _prefTxtDifficulty.Text = difficulty > 0 ? G.lang.difficultyF.Format(difficulty) : "";
    }

    void ShowSound()
    {
        // The sign follows the music alone, even when the sound effects are set differently.
        string sign = Settings.I.isMusicOn.Get() ? "SoundOn" : "SoundOff";
        _prefSoundImg.Picture = UserInterface.Current.Kit.Find($"icons/signs.svg#{sign}");
    }

    void SlideIn(Rect side, float from)
    {
        // Ends at zero, the resting place of each half: the left one comes from -700, the right
        // one from 700.
        Play(new AnimXPosition(_kSlideTime, side, from.HVector(), Vector2.Zero, UMath.Easing.OUT_LIGHT_QUAD, substeps: null, isFixedUpdate: false));
    }

    void Play(AnimX anim)
    {
        _playingAnims.Add(anim);
        anim.Play();
        // Applies the starting pose at once; otherwise the halves could be seen in their final
        // place before the first animated frame.
        anim.ForceAnimateFrame(0f, callUpdates: false);
    }

    /// <summary>Builds the overlay as a child of <paramref name="scene"/>.</summary>
    public static void AddTo(GameObject scene)
    {
        GameObject page = scene.AddChild("OverlayPause");
        Rect rect = page.Add<Rect>();
        page.Add<Canvas>().Order = _kOrder;
        page.Add<Raycaster>();
        page.Add<OverlayPause>(pause =>
        {
            Color night = Color.Black.Faded(_kDarkness);
            pause._prefBg = rect.Shade(night, night, Fill());
            // Keeps clicks beside the buttons from reaching the HUD behind the overlay.
            pause._prefBg.CatchesPointers = true;
            pause._prefLeftSide = rect.Place(Fill(), "Left");
            pause._prefRightSide = rect.Place(Fill(), "Right");
            pause.FillLeftSide();
            pause.FillRightSide();
            // Added after both halves so that it lies on top of the line where they meet.
            Rect seam = rect.Drawing("ui/shutter.svg#mend", Middle());
            pause._prefShards.Add(seam);
            pause._prefSeam = seam.GameObject.Add<Group>();
        });
    }

    void FillLeftSide()
    {
        _prefShards.Add(_prefLeftSide.Drawing("ui/shutter.svg#left", Middle()));
        Rect header = _prefLeftSide.Place(Middle(720f, 260f).Moved(-462f, 0f));
        PageLight.Build(header, Left(114f), PageLight.kWarm.Faded(0.4f), 230f);
        _prefHunter = TokenFrame.BuildPlain(header, Left(0f, 228f, 228f));
        header.Title(G.lang.pause, 130f, TopLeft(260f, 0f, 460f, 160f));
        // Read once while building, so the level's meta must be set before AddTo is called.
        header.Text(G.levelMeta!.GetWorldTitle(), 34f, TopLeft(266f, 160f, 460f, 44f)).In(Kit.Cream);
        _prefTxtDifficulty = header.Text("", 30f, TopLeft(266f, 206f, 460f, 40f));
    }

    void FillRightSide()
    {
        _prefShards.Add(_prefRightSide.Drawing("ui/shutter.svg#right", Middle()));
        Rect actions = _prefRightSide.Place(Middle(520f, 264f).Moved(430f, 0f));
        Button resume = actions.Button(ButtonKind.Main, Top(0f, 520f, 132f), G.lang.continueStr, "icons/signs.svg#Play", does: () => SetVisible(false));
        resume.Rect.AddKeyCap(Actions.Pause, TopRight(18f, -56f));
        string exit = G.levelContext.type == G.LevelContext.Type.ADVENTURE ? G.lang.giveUp : G.lang.quit;
        actions.Button(ButtonKind.Plain, BottomLeft(0f, 0f, 340f, 108f), exit, "icons/signs.svg#Exit", does: OnExitBtnClicked);
        Button sound = actions.Button(ButtonKind.Plain, BottomRight(0f, 0f, 156f, 108f), icon: "icons/signs.svg#SoundOn", does: OnSoundBtnClicked);
        // Takes the last image in the button's content as the sign that ShowSound changes. Adding
        // another image after it would make ShowSound change the wrong one.
        _prefSoundImg = sound.Content.GameObject.GetAllBelow<Image>()[^1];
    }
}
