namespace Brimquaver.Testing;

/// <summary>Sends a bot's key presses and releases to the game, and tracks which keys are held.</summary>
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

    /// <summary>Presses the key, or releases it if it is still held, so that repeated calls tap it.</summary>
    public void Tap(Key key, bool isWanted) => Hold(key, isWanted && !_held.Contains(key));

    /// <param name="direction">Positive walks right, negative walks left, and 0 stops.</param>
    public void Walk(float direction)
    {
        Hold(Key.D, direction > 0f);
        Hold(Key.A, direction < 0f);
    }

    public void ReleaseAll() => _held.ToList().ForEach(key => Hold(key, false));
}
