namespace Brimquaver.Testing;

/// <summary>The keys of a player who isn't there.</summary>
sealed class KeyDriver(HeadlessGame game)
{
    readonly HashSet<Key> _held = [];

    public void Hold(Key key, bool isHeld)
    {
        if (isHeld ? _held.Add(key) : _held.Remove(key))
        {
            game.Send(new InputEvent(isHeld ? InputKind.Press : InputKind.Release, key));
        }
    }

    /// <summary>Presses a key, unless it is down still: then it comes up first.</summary>
    public void Tap(Key key, bool isWanted) => Hold(key, isWanted && !_held.Contains(key));

    /// <param name="direction">Its sign counts.</param>
    public void Walk(float direction)
    {
        Hold(Key.D, direction > 0f);
        Hold(Key.A, direction < 0f);
    }

    public void LetGo() => _held.ToList().ForEach(key => Hold(key, false));
}
