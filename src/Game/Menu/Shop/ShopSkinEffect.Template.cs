/*
 * Builds the preview scenes and writes their scripts. Build prepares the stage and then calls a
 * script writer, which creates figures and effects and registers timed steps through At, Animate
 * and PlaySound; nothing moves until OnFrame runs those steps. Helpers such as Throw and Jump
 * combine an ArcFlight with the steps that start it. Objects are created once and reused in each
 * pass, so a script must bring them back to their starting state itself.
 */
using static Engine.Ui.Spot;
using Arc = Brimquaver.Menu.ArcFlight.Arc;

namespace Brimquaver.Menu;

// The stage and the script of each preview. Positions are level units from the centre of the stage.
public sealed partial class ShopSkinEffect
{
    /// <summary>Both scripts have this length and act in different halves of it, so that their sounds do not overlap.</summary>
    const float _kPassLength = 7f;

    const float _kVolume = 0.45f;

    /// <summary>Canvas units for one level unit.</summary>
    float _prefScale;

    Rect _prefStage = null!;

    /// <summary>Daded juggles baubles that burst like fireworks, and jumps for joy.</summary>
    public static ShopSkinEffect BuildDadedSanta(Rect card)
    {
        return Build(card, scale: 160f, static preview =>
        {
            SkeletonAnimation daded = preview.AddHero("daded", (int)HeroDaded.SkinType.SANTA, x: 0f);
            Vector2[] targets = [new(1.25f, 2.35f), new(-1.25f, 2.2f), new(0.3f, 2.7f)];
            foreach ((int i, Vector2 target) in targets.Index())
            {
                // The attacks start at 0.5, 0.95 and 1.4 seconds. Each missile leaves 0.11 later
                // and flies for 0.55, so the burst sound belongs at 0.66 after the attack; for the
                // first one that is 1.16. A change of the flight time must be repeated in that
                // offset.
                float time = 0.5f + 0.45f * i;
                preview.Animate(time, daded, "attack");
                preview.PlaySound(time + 0.11f, "bolt", _kVolume);
                preview.Throw(time + 0.11f, new Arc(new(0.6f, 0.9f), new(1.9f, 1.9f + 0.5f * i), target, 0.55f), "daded_bolt_santa", "daded_burst_santa");
                preview.PlaySound(time + 0.66f, "star_highlight", _kVolume);
            }
            preview.Animate(2.3f, daded, "jump_up");
            // The jump lasts from 2.3 to 3.0 seconds, which is when the landing animation begins.
            preview.Jump(2.3f, daded, seconds: 0.7f);
            preview.PlaySound(2.3f, "front_flip", _kVolume / 2f);
            preview.Animate(2.5f, daded, "jump_loop", isLoop: true);
            preview.Animate(3f, daded, "jump_down");
            // Idle opens the pass and returns after the last throw and after the landing. Steps
            // are sorted by time when added, so writing these last does no harm.
            foreach (float time in (float[])[0f, 1.8f, 3.3f])
            {
                preview.Animate(time, daded, "idle", isLoop: true);
            }
        });
    }

    /// <summary>The two frozen Phoenixes each send an ice bird, and then leap on columns of frost.</summary>
    public static ShopSkinEffect BuildPhoenixFrozen(Rect card)
    {
        return Build(card, scale: 132f, static preview =>
        {
            preview.AddPhoenix(HeroPhoenix.SkinType.FROZEN_SPARK, side: -1f, start: 3.4f);
            // The later start decides the end of the script: its last step comes at 4.1 + 1.7 +
            // 0.9 = 6.7 seconds, within the pass of 7. Steps later than the pass length would risk
            // being dropped by the restart.
            preview.AddPhoenix(HeroPhoenix.SkinType.FROZEN_FLAME, side: 1f, start: 4.1f);
        });
    }

    static ShopSkinEffect Build(Rect card, float scale, Action<ShopSkinEffect> writeScript)
    {
        Rect window = card.Place(Fill(new Edges(14f)), "Preview");
        window.GameObject.Add<Mask>();
        PageLight.Build(window, Top(290f), Color.Parse("#cfeaff").Faded(0.5f), 380f);
        Burst.AddRays(window, Middle().Moved(0f, -120f)).Transform.LocalScale = new Vector2(1.3f);
        return window.GameObject.Add<ShopSkinEffect>(preview =>
        {
            preview._prefLoop = _kPassLength;
            preview._prefScale = scale;
            preview._prefStage = window.Place(Top(500f, 1f, 1f), "Stage");
            preview._prefStage.Art("ui/burst.svg#stage", Middle().Moved(0f, 44f)).Transform.LocalScale = new Vector2(1.05f, 0.8f);
            // The scale and the stage must be set by now, because the script's helpers read both
            // as they place figures and layers.
            writeScript(preview);
            AddSnow(window);
        });
    }

    /// <summary>The snow ends above the card's texts.</summary>
    static void AddSnow(Rect window)
    {
        Rect sky = window.Place(AlongTop(600f), "Sky");
        sky.GameObject.Add<Mask>();
        Rect snow = sky.Place(Middle(1f, 1f), "Snow");
        snow.Transform.LocalScale = new Vector2(64f);
        AddLoop(snow.GameObject, "air_frozen_frenzy");
    }

    static void AddLoop(GameObject parent, string effect) => AddEffect(parent, effect).IsPlayedOnEnable = true;

    static EffectRenderer AddEffect(GameObject parent, string effect) => parent.AddChild(effect).Add<EffectRenderer>(made => made.Effect = effect);

    void AddPhoenix(HeroPhoenix.SkinType skin, float side, float start)
    {
        float x = 0.95f * side;
        SkeletonAnimation phoenix = AddHero("phoenix", (int)skin, x);
        // A side of -1 mirrors the figure horizontally, so the two Phoenixes on either side of the
        // centre face opposite ways.
        phoenix.Transform.LocalScale *= new Vector2(side, 1f);
        AddLoop(AddLayer(new Vector2(x, 2.2f)), "phoenix_sparks_frozen");
        Animate(0f, phoenix, "idle_menu", isLoop: true);
        Animate(start, phoenix, "attack");
        PlaySound(start + 0.17f, "fire_bird", _kVolume);
        SendBird(start + 0.17f, side);
        Animate(start + 0.5f, phoenix, "idle_menu", isLoop: true);
        float leap = start + 1.7f;
        Animate(leap, phoenix, "double_jump");
        Jump(leap, phoenix, seconds: 0.6f);
        PlaySound(leap, "phoenix_jump", _kVolume);
        At(leap, AddEffect(AddLayer(new Vector2(x, 1f)), "phoenix_jump_frozen").Play);
        Animate(leap + 0.6f, phoenix, "jump_land");
        Animate(leap + 0.9f, phoenix, "idle_menu", isLoop: true);
    }

    void SendBird(float time, float side)
    {
        // The side mirrors the whole curve. For side 1 the bird starts at x 1.5, is pulled
        // outwards towards 2.6 and ends across the centre at -0.9.
        Arc arc = new(new(1.5f * side, 1.2f), new(2.6f * side, 3.3f), new(-0.9f * side, 3f), 1f);
        ArcFlight flight = Throw(time, arc, "phoenix_bird_frozen", "phoenix_flare_frozen");
        flight.IsTurning = true;
        GameObject bird = flight.GameObject.AddChild("Bird");
        // The flight turns its object along the curve, so the figure is flipped vertically by side
        // to suit the two mirrored directions.
        bird.Transform.LocalScale = new Vector2(0.75f, -0.75f * side);
        bird.Add<SkeletonAnimation>(static figure => (figure.prefRig, figure.prefSkin, figure.prefAnimation) = ("heroes/phoenix-bird", "frozen", "fly"));
        bird.SetActive(false);
        // A preview switched off in mid-flight never reaches the step that hides the bird. Hiding
        // it at time 0 keeps it from showing up early in the next pass.
        At(0f, () => bird.SetActive(false));
        At(time, () => bird.SetActive(true));
        At(time + arc.Seconds, () => bird.SetActive(false));
    }

    SkeletonAnimation AddHero(string id, int skin, float x)
    {
        // The preview's skin is set on a duplicate, so that the library's own hero keeps the skin
        // it wears.
        LibHero.Data hero = LibHero.I.GetData(id)!.DuplicateData();
        hero.skin.v = skin;
        HeroFigure figure = HeroFigure.Build(_prefStage, Middle().Moved(x * _prefScale, 0f), _prefScale);
        figure.Show(hero);
        return figure.GameObject.GetBelow<SkeletonAnimation>()!;
    }

    /// <summary>An object on the stage whose children are measured in level units.</summary>
    GameObject AddLayer(Vector2 position, float scale = 1f)
    {
        GameObject layer = _prefStage.GameObject.AddChild("Layer");
        layer.Transform.LocalPosition = position * _prefScale;
        layer.Transform.LocalScale = new Vector2(_prefScale * scale);
        return layer;
    }

    /// <summary>
    /// The missile carries the trail, while the burst waits on a layer of its own at the end of the
    /// curve. The flight is returned so that the caller can add to it, as SendBird does.
    /// </summary>
    ArcFlight Throw(float time, Arc arc, string trailEffect, string burstEffect)
    {
        ArcFlight flight = AddLayer(Vector2.Zero).AddChild("Missile").Add<ArcFlight>();
        EffectRenderer trail = AddEffect(flight.GameObject, trailEffect);
        EffectRenderer burst = AddEffect(AddLayer(arc.To, scale: 0.7f), burstEffect);
        // Steps with equal times run in the order they were added. The missile is therefore back
        // at the start of the curve before its trail begins to play.
        At(time, () => flight.Play(arc));
        At(time, trail.Play);
        At(time + arc.Seconds, trail.Stop);
        At(time + arc.Seconds, burst.Play);
        return flight;
    }

    /// <summary>
    /// The curve starts and ends at the same point, and a quadratic curve rises to half the height
    /// of its control point: 1.1 level units give a leap of 0.55. The figure moves in canvas units,
    /// hence the scale; at 160 the leap is 88 units high.
    /// </summary>
    void Jump(float time, SkeletonAnimation figure, float seconds)
    {
        ArcFlight flight = figure.GameObject.Add<ArcFlight>();
        At(time, () => flight.Play(new Arc(Vector2.Zero, new Vector2(0f, 1.1f * _prefScale), Vector2.Zero, seconds)));
    }
}
