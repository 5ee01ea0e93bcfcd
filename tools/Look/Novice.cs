/*
 * Plays the game by reading the labels on the screen and sending key events. Play and PlayUntil
 * repeat one step: note new texts, let Decide choose the keys, and let the game run for Reaction
 * seconds. Decide picks a goal in the level and turns it into keys through Walk and Hold. Hold
 * keeps _held in step with the game's input, so key changes must go through it.
 */
using Brimquaver.Combat;
using Brimquaver.Framework;
using Brimquaver.Level;
using Brimquaver.Modes;
using VectorBox = Brimquaver.Core.VectorBox;

namespace Look;

/// <summary>A new player. He does what he is told on the screen, and has nothing but the keys.</summary>
/// <param name="play">Lets so many seconds of the game pass.</param>
sealed class Novice(GameHost game, Action<double> play)
{
    /// <summary>How long he looks before he decides anew.</summary>
    const double Reaction = 0.1;

    readonly HashSet<Key> _held = [];
    readonly List<string> _read = [];

    /// <summary>
    /// His height at the last decision made in a running level, by which Decide tells whether he is
    /// still rising.
    /// </summary>
    float _lastHeight;

    /// <summary>Everything that he has been told, in order.</summary>
    public IEnumerable<string> Read => _read;

    /// <summary>What can be read on the screen.</summary>
    public IEnumerable<string> Texts => game.Interface.Canvases.SelectMany(static canvas => canvas.GameObject.GetAllBelow<Label>(activeOnly: true)).Select(static label => label.Text);

    static Vector2 Place => LevelController.I!.hero!.Transform.Position;

    /// <summary>Keeps his keys held at the end.</summary>
    public void Play(double seconds)
    {
        for (double time = 0; time < seconds; time += Reaction)
        {
            // Except also drops repeats, so a text is noted once, when it is first seen.
            _read.AddRange(Texts.Except(_read));
            Decide();
            play(Reaction);
        }
    }

    /// <summary>Plays until something has happened, and answers how many seconds that took.</summary>
    public double PlayUntil(Func<bool> isOver, double seconds)
    {
        for (double time = 0; time < seconds; time += Reaction)
        {
            if (isOver())
            {
                LetGo();
                return time;
            }
            Play(Reaction);
        }
        throw new TimeoutException($"After {seconds} s the screen says: {string.Join(" | ", Texts)}");
    }

    void Decide()
    {
        // Covers menus, pauses and a missing hero. The keys of the fight are let go, then Right
        // and Enter are pressed in case a page waits for them.
        if (LevelController.I is not { IsPaused: false, hero: { } hero } || !hero.Exists())
        {
            LetGo();
            Press(Key.Right);
            Press(Key.Enter);
            return;
        }
        List<NPC> enemies = [.. LevelController.I.GetNpcsInBox(new VectorBox(Vector2.Zero, new Vector2(1000f))).Where(static enemy => enemy.IsDizzy || enemy.CanDamage())];
        // The first kind that is present wins, however near a later kind is: a soul sphere 9 units
        // away comes before an enemy at 1.
        Vector2? goal = Nearest<SoulSphere>(static sphere => sphere.Transform.Position)
            ?? Nearest(enemies, static enemy => enemy.Center())
            ?? Nearest<ChestReward>(static chest => chest.Transform.Position, static chest => chest.Get<Body>()!.Simulated)
            ?? Nearest<ChoiceAreaBossSummon>(static area => area.Transform.Position + Vector2.UnitY)
            ?? Nearest<LevelPortal>(static portal => portal.Transform.Position, static portal => portal.onHeroEntered != null)
            ?? Nearest<BonusShield>(static shield => shield.Transform.Position);
        if (goal is { } there)
        {
            // Within 0.4 units he stands still instead of stepping back and forth across the goal.
            Walk(MathF.Abs(there.X - Place.X) < 0.4f ? 0 : MathF.Sign(there.X - Place.X));
            bool isAbove = there.Y > Place.Y + 1.5f && MathF.Abs(there.X - Place.X) < 3f;
            // Space goes down only while he is not rising, and comes up at the next decision, so
            // that a further jump gets a new press.
            Hold(Key.Space, isAbove && Place.Y <= _lastHeight + 0.01f && !_held.Contains(Key.Space));
        }
        else
        {
            LetGo();
        }
        // With three or more enemies, J is pressed and released at alternate decisions.
        Hold(Key.J, enemies.Count > 2 && !_held.Contains(Key.J));
        _lastHeight = Place.Y;
    }

    Vector2? Nearest<T>(Func<T, Vector2> place, Func<T, bool>? filter = null) where T : Component
    {
        IEnumerable<T> all = GameLoop.Current.Scenes.Current.Roots.SelectMany(static root => root.GameObject.GetAllBelow<T>(activeOnly: true));
        return Nearest([.. all.Where(filter ?? (static _ => true))], place);
    }

    Vector2? Nearest<T>(List<T> all, Func<T, Vector2> place)
    {
        // MinBy throws on an empty sequence of vectors, hence the check.
        return all.Count == 0 ? null : all.Select(place).MinBy(found => Vector2.Distance(found, Place));
    }

    void Walk(int direction)
    {
        Hold(Key.D, direction > 0);
        Hold(Key.A, direction < 0);
    }

    void LetGo()
    {
        // Goes through a copy, since Hold removes keys from the set.
        foreach (Key key in _held.ToList())
        {
            Hold(key, false);
        }
    }

    void Press(Key key)
    {
        Hold(key, true);
        play(0.05);
        Hold(key, false);
    }

    void Hold(Key key, bool isHeld)
    {
        // Add and Remove return false if nothing changes, so a key held over many decisions sends
        // a single press.
        if (isHeld ? _held.Add(key) : _held.Remove(key))
        {
            game.Controls.Take(new InputEvent(isHeld ? InputKind.Press : InputKind.Release, key));
        }
    }
}
