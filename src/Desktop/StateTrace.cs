namespace Brimquaver;

/// <summary>
/// Prints a line whenever the hero's position, the pause or the visible texts change. The option --trace turns it on, so that a
/// script can follow the game in a real window.
/// </summary>
sealed class StateTrace(GameHost game)
{
    string _lastLine = "";

    public void Update()
    {
        IEnumerable<string> texts = game.Loop.Scenes.Current.Roots
            .SelectMany(static root => root.GameObject.GetAllBelow<Label>(activeOnly: true))
            .Where(static label => label.Enabled && label.Rect.Canvas?.Enabled != false)
            .Select(static label => label.Text.ReplaceLineEndings(" "));
        string hero = LevelController.I?.HeroPosition is { } place ? $"{MathF.Round(place.X) + 0f},{MathF.Round(place.Y) + 0f}" : "none";
        string line = $"hero={hero} paused={LevelController.I?.IsPaused} | {string.Join(" | ", texts)} |";
        if (line != _lastLine)
        {
            _lastLine = line;
            Console.WriteLine(line);
        }
    }
}
