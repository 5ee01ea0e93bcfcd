/*
 * Plays a game frame by frame and compares what is visible after each frame with the frame before.
 * Watch writes only the additions, with the time; Note adds a test's own deeds between them, so
 * calls must be chained in the order of the story. ToString gives the whole text for comparison.
 */
namespace Brimquaver.Framework.Tests;

/// <summary>Watches a game as a player does, and writes down what is new, with the seconds since the diary was opened.</summary>
sealed class Diary(TestGame game)
{
    readonly List<string> _lines = [];
    readonly double _start = game.Loop.Time.Now;
    string[] _before = [];

    public Diary Watch(double seconds)
    {
        // The millisecond taken off keeps rounding errors in the summed frame times from adding
        // one more frame.
        for (double end = game.Loop.Time.Now + seconds - 0.001; game.Loop.Time.Now < end;)
        {
            game.Play(1 / 60.0);
            string[] seen = [.. Look()];
            string time = (game.Loop.Time.Now - _start).ToString("0.0", CultureInfo.InvariantCulture);
            // Except compares sets: two equal labels give one line, something that vanishes gives
            // none, and something that returns is written again. The first frame lists everything.
            _lines.AddRange(seen.Except(_before).Select(news => $"{time} {news}"));
            _before = seen;
        }
        return this;
    }

    /// <summary>What the test itself does.</summary>
    public Diary Note(string deed, Action action)
    {
        _lines.Add($"    {deed}");
        action();
        return this;
    }

    public override string ToString() => string.Join('\n', _lines);

    IEnumerable<string> Look()
    {
        Scene scene = game.Loop.Scenes.Current;
        yield return scene.Name;
        if (scene.Find("Boot/Logo") is { IsRunning: true })
        {
            yield return "the logo plays";
        }
        foreach (Canvas page in UserInterface.Current.Canvases)
        {
            foreach (Label label in page.GameObject.GetAllBelow<Label>(activeOnly: true).Where(IsRead))
            {
                yield return $"\"{label.Text}\"";
            }
        }
        if (LoadingScreen.I.Exists())
        {
            yield return LookAtCover(LoadingScreen.I);
        }
    }

    /// <summary>Each player has another account.</summary>
    static bool IsRead(Label label) => label.Enabled && label.Text != "" && label.Text != Account.I.accId.v;

    static string LookAtCover(LoadingScreen cover)
    {
        if (!cover.GetCanvas().Enabled)
        {
            return "the cover is open";
        }
        // Closed means that each moving part has reached height 0; a single part elsewhere means
        // that they still move.
        bool isClosed = cover.GameObject.GetAllBelow<AnimXPositionGo>().TrueForAll(static way => way.Get<Rect>()!.AnchoredPosition.Y == 0f);
        return isClosed ? "the cover is closed" : "the shards move";
    }
}
