/*
 * Sends icons from one point to another, as tokens or plain pictures. Both kinds follow the same
 * path: Take draws icons from a pool or makes them, Animate gives them their look, AnimateRects
 * staggers the starts, and Fly moves each one and returns it to its pool when it lands. An icon in
 * flight is out of the pool, so overlapping calls don't share icons.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>Animates reward icons that burst from a point and fly to their counter.</summary>
public sealed class CanvasRewardsParticles : CanvasSingleton
{
    const int _kOrder = 55;
    /// <summary>
    /// The limit for one call, not for the canvas: a count of 100 launches 35 icons.
    /// </summary>
    const int _maxParticles = 35;

    /// <summary>Seconds over which the icons' starts are staggered.</summary>
    const float _kStartTime = 0.6f;
    const float _kBurstTime = 0.5f;
    const float _kFlightTime = 0.9f;

    const float _kImageSize = 72f;
    const float _kTokenSize = 96f;

    readonly List<TokenFrame> _poolTokens = [];
    readonly List<Image> _poolImages = [];

    public static CanvasRewardsParticles I => GetInstance<CanvasRewardsParticles>() ?? Canvas.Build("Flight", _kOrder, Fill).Get<CanvasRewardsParticles>()!;

    /// <param name="startPos">In canvas units from the center, as returned by <see cref="Rect.PositionOn"/>.</param>
    public void Animate(LibCurrency.Counter counter, int count, Vector2 startPos, Vector2 endPos)
    {
        // A counter with neither a token nor a currency shows nothing.
        if (counter.GetData() is { } token)
        {
            Animate(token, count, startPos, endPos);
        }
        else if (counter.GetCurrency() is { } currency)
        {
            Animate(AddressManager.I.GetSprite(currency.iconPath), count, startPos, endPos);
        }
    }

    public void Animate(LibToken.Data token, int count, Vector2 startPos, Vector2 endPos)
    {
        List<TokenFrame> frames = Take(_poolTokens, count, MakeFrame);
        frames.ForEach(frame => frame.SetData(token));
        AnimateRects(frames, startPos, endPos, _poolTokens.Add);
    }

    public void Animate(Picture? sprite, int count, Vector2 startPos, Vector2 endPos)
    {
        List<Image> images = Take(_poolImages, count, () => GetCanvas().Rect.Place(Middle(_kImageSize, _kImageSize), "Icon").GameObject.Add<Image>());
        images.ForEach(image => image.Picture = sprite);
        AnimateRects(images, startPos, endPos, _poolImages.Add);
    }

    static void Fill(Rect page)
    {
        page.GameObject.Add<CanvasRewardsParticles>();
        // Let clicks through to the page below.
        page.Get<Raycaster>()!.Enabled = false;
    }

    /// <summary>Takes items from a pool, creating more as needed.</summary>
    static List<T> Take<T>(List<T> pool, int count, Func<T> make)
    {
        List<T> taken = [];
        // A count of zero or less gives an empty list, and AnimateRects then does nothing.
        while (taken.Count < count.Min(_maxParticles))
        {
            taken.Add(pool.Count > 0 ? pool.PopFirst() : make());
        }
        return taken;
    }

    TokenFrame MakeFrame()
    {
        TokenFrame frame = TokenFrame.BuildPlain(GetCanvas().Rect, Middle(_kTokenSize, _kTokenSize));
        return frame;
    }

    /// <summary>Launches the icons one by one, each in a different direction.</summary>
    void AnimateRects<T>(List<T> icons, Vector2 startPos, Vector2 endPos, Action<T> onCompleted) where T : Component
    {
        // The first direction is random, and each later one turns 30 to 80 degrees further, so
        // icons that start in succession spread apart.
        float angle = float.Lerp(0f, 360f, URandom.Value());
        foreach ((int index, T icon) in icons.Index())
        {
            // A newly made icon would otherwise be visible before its turn. Fly activates it.
            icon.GameObject.SetActive(false);
            Vector2 burst = startPos + angle.ToVector() * float.Lerp(75f, 150f, URandom.Value());
            angle += float.Lerp(30f, 80f, URandom.Value());
            // Three icons start at 0, 0.2 and 0.4 seconds.
            this.Delay(index * _kStartTime / icons.Count, () => Fly(icon, startPos, burst, endPos, onCompleted), isFixed: false, TimeX.TimeLayer.NONE);
        }
    }

    static void Fly<T>(T icon, Vector2 startPos, Vector2 burst, Vector2 endPos, Action<T> onCompleted) where T : Component
    {
        AnimXPosition flight = new(_kBurstTime, icon.Get<Rect>()!, startPos, burst, UMath.Easing.OUT_QUAD, substeps: null, isFixedUpdate: false);
        flight.AddStep(_kFlightTime, burst, endPos, UMath.Easing.OUT_QUAD);
        flight.onCompleted = () =>
        {
            icon.GameObject.SetActive(false);
            onCompleted(icon);
        };
        // The size steps take 0.2 + 0.8 + 0.4 = 1.4 seconds, as long as the burst and flight
        // together (0.5 + 0.9), so an icon shrinks away just as it arrives. Change these times
        // together.
        AnimXScale size = new(0.2f, icon.Transform, 0f, 1f, UMath.Easing.LINEAR, isFixedUpdate: false);
        size.AddStep(0.8f, 1f, 1f, UMath.Easing.LINEAR);
        size.AddStep(0.4f, 1f, 0f, UMath.Easing.LINEAR);
        foreach (AnimX tween in new AnimX[] { flight, size })
        {
            tween.Play();
            // Applies the first frame while the icon is still hidden. A pooled icon could
            // otherwise appear where its last flight ended.
            tween.ForceAnimateFrame(0f, callUpdates: false);
        }
        icon.GameObject.SetActive(true);
    }
}
