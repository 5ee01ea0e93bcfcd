/*
 * Draws one life as a heart with a glow behind it. SetFull switches at once between the whole and
 * the broken picture, while Break plays the loss over time and ends in SetFull(false). Break does
 * not restore a broken heart first, so call SetFull(true) before it.
 */
namespace Brimquaver.Hud;

/// <summary>One life of a hunt, as a large heart that can break.</summary>
public sealed class LifeHeart : Component
{
    Image _prefImage = null!;
    PageLight _prefLight = null!;
    PageFlash _prefFlash = null!;

    public static LifeHeart Build(Rect parent, Spot spot)
    {
        Rect place = parent.Place(spot, "Life");
        return place.GameObject.Add<LifeHeart>(heart =>
        {
            heart._prefLight = PageLight.Build(place, Spot.Middle(), Kit.Red.Faded(0.45f), spot.Size.X);
            heart._prefImage = place.Icon(HuntInfo.kHeart, spot.Size.X, Spot.Middle());
            heart._prefFlash = PageFlash.Build(place, Spot.Middle(), spot.Size.X * 1.6f);
        });
    }

    public void SetFull(bool isFull)
    {
        _prefImage.Picture = UserInterface.Current.Kit.Find(isFull ? HuntInfo.kHeart : HuntInfo.kBrokenHeart);
        _prefLight.Enabled = isFull;
    }

    /// <summary>Trembles, and breaks after that many seconds.</summary>
    public void Break(float time)
    {
        AnimXRotation shake = _prefImage.Transform.MakeShake();
        // The heart rests for the first half: with a time of 1 it starts to shake after 0.5
        // seconds.
        shake.delay = time / 2f;
        shake.Play();
        // Not on a gameplay layer, since the lost page stops those.
        this.Delay(time, Burst, isFixed: false, TimeX.TimeLayer.NONE);

        void Burst()
        {
            SetFull(false);
            SFX.Play("missed_chest");
            _prefFlash.Play(Kit.Red);
            _prefImage.Transform.Pop(from: 1.5f, time: 0.35f);
        }
    }
}
