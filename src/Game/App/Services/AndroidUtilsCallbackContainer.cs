namespace Brimquaver.App;

/// <summary>The callbacks through which a platform plugin calls the game. Unset callbacks are ignored.</summary>
public sealed class AndroidUtilsCallbackContainer
{
    public Action<string>? delText;
    public Action? delVoid;

    public void DelText(string value) => delText?.Invoke(value);

    public void DelVoid() => delVoid?.Invoke();
}
