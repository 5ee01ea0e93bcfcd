namespace Brimquaver.App;

/// <summary>What the whole game knows, as far as it comes from here.</summary>
public static class GlobalState
{
    [ThreadStatic]
    static Lang? _lang;

    static readonly GoLayer Ground = new("Ground");
    static readonly GoLayer Interface = new("UI");
    static readonly GoLayer Player = new("Player");

    extension(G)
    {
        /// <summary>The texts in the player's language.</summary>
        public static Lang lang
        {
            get => _lang ?? throw new InvalidOperationException("No language is loaded before the boot.");
            set => _lang = value;
        }

        public static GoLayer groundLayer => Ground;

        public static GoLayer uiLayer => Interface;

        public static GoLayer playerLayer => Player;
    }
}
