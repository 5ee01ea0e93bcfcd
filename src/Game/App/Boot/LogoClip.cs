namespace Brimquaver.App;

/// <summary>Plays the logo animation at startup, then fades to black.</summary>
public sealed class LogoClip : Component
{
    const string _kMotionName = "logo";
    const float _kVideoFadeOutTime = 0.3f;

    /// <summary>The area that must fit in the window, in world units.</summary>
    const float _kHeight = 12f;
    const float _kMinWidth = 16f;

    public SkeletonAnimation prefFigure = null!;
    public GameCamera prefCamera = null!;
    public Shade prefVideoBlackOverlay = null!;

    float? _videoFadeOutLeft;

    /// <summary>True once the logo has faded out or was skipped.</summary>
    public bool IsOver { get; private set; }

    public void StopVideo()
    {
        IsOver = true;
        Enabled = false;
        prefFigure.GameObject.SetActive(false);
        Darken(1f);
    }

    protected override void OnFirstFrame()
    {
        if (!prefFigure.IsReady || !prefFigure.Rig.Motions.TryGetValue(_kMotionName, out Motion? motion))
        {
            // A missing logo must not stop the boot.
            StopVideo();
            return;
        }
        prefFigure.Completed += _ => _videoFadeOutLeft ??= _kVideoFadeOutTime;
        prefFigure.EventRaised += PlaySound;
        prefFigure.Play(track: 0, motion, isLooping: false);
    }

    protected override void OnFrame()
    {
        Fit();
        if (_videoFadeOutLeft is not { } left)
        {
            return;
        }
        if (left < 0f)
        {
            StopVideo();
            return;
        }
        _videoFadeOutLeft = left - Time.Delta;
        Darken(1f - left / _kVideoFadeOutTime);
    }

    void Fit()
    {
        float zoom = _kHeight.Max(_kMinWidth / prefCamera.aspectRatio) / 2f;
        if (zoom != prefCamera.cameraExtents.Y)
        {
            prefCamera.SetBaseZoom(zoom);
        }
    }

    void Darken(float alpha)
    {
        prefVideoBlackOverlay.Tint = Color.White.Faded(alpha.Clamp01());
    }

    /// <summary>Plays the sound named after an animation event.</summary>
    static void PlaySound(string name)
    {
        SFX.Play($"logo_{name}");
    }
}
