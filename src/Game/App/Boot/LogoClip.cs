namespace Brimquaver.App;

/// <summary>The clip of every start. When it has ended, it fades to black.</summary>
public sealed class LogoClip : Component
{
    const string MotionName = "logo";
    const float _kVideoFadeOutTime = 0.3f;

    /// <summary>What has to fit into the window, in units of the world.</summary>
    const float Height = 12f;
    const float LeastWidth = 16f;

    public SkeletonAnimation prefFigure = null!;
    public GameCamera prefCamera = null!;
    public Shade prefVideoBlackOverlay = null!;

    float? _videoFadeOutLeft;

    /// <summary>Nothing of it is seen any more.</summary>
    public bool IsOver { get; private set; }

    public void Stop()
    {
        IsOver = true;
        Enabled = false;
        prefFigure.GameObject.SetActive(false);
        Darken(1f);
    }

    protected override void OnFirstFrame()
    {
        if (!prefFigure.IsReady || !prefFigure.Rig.Motions.TryGetValue(MotionName, out Motion? motion))
        {
            // A game without its clip is still a game.
            Stop();
            return;
        }
        prefFigure.Completed += _ => _videoFadeOutLeft ??= _kVideoFadeOutTime;
        prefFigure.Told += PlaySound;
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
            Stop();
            return;
        }
        _videoFadeOutLeft = left - Time.Delta;
        Darken(1f - left / _kVideoFadeOutTime);
    }

    void Fit()
    {
        float zoom = Height.Max(LeastWidth / prefCamera.aspectRatio) / 2f;
        if (zoom != prefCamera.cameraExtents.Y)
        {
            prefCamera.SetBaseZoom(zoom);
        }
    }

    void Darken(float share)
    {
        prefVideoBlackOverlay.Tint = Color.White.Faded(share.Clamp01());
    }

    /// <summary>Sounds have the names of the clip's events.</summary>
    static void PlaySound(string name)
    {
        SFX.Play($"logo_{name}");
    }
}
