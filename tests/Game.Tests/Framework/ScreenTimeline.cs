namespace Brimquaver.Framework.Tests;

/// <summary>Plays a game and records what appears on the screen, with the seconds since the recording started.</summary>
sealed class ScreenTimeline(FrameworkGame game)
{
    readonly List<string> _lines = [];
    readonly double _start = game.Loop.Time.Now;
    string[] _before = [];

    public ScreenTimeline Watch(double seconds)
    {
        for (double end = game.Loop.Time.Now + seconds - 0.001; game.Loop.Time.Now < end;)
        {
            game.Play(1 / 60.0);
            string[] seen = [.. DescribeScreen()];
            string time = (game.Loop.Time.Now - _start).ToString("0.0", CultureInfo.InvariantCulture);
            _lines.AddRange(seen.Except(_before).Select(change => $"{time} {change}"));
            _before = seen;
        }
        return this;
    }

    /// <summary>Runs an action of the test and adds its description to the timeline.</summary>
    public ScreenTimeline Note(string description, Action action)
    {
        _lines.Add($"    {description}");
        action();
        return this;
    }

    public override string ToString() => string.Join('\n', _lines);

    IEnumerable<string> DescribeScreen()
    {
        Scene scene = game.Loop.Scenes.Current;
        yield return scene.Name;
        if (scene.Find("Boot/Logo") is { IsRunning: true })
        {
            yield return "the logo plays";
        }
        foreach (Canvas page in UserInterface.Current.Canvases)
        {
            foreach (Label label in page.GameObject.GetAllBelow<Label>(activeOnly: true).Where(IsRecorded))
            {
                yield return $"\"{label.Text}\"";
            }
        }
        if (LoadingScreen.I.Exists())
        {
            yield return DescribeLoadingScreen(LoadingScreen.I);
        }
    }

    /// <summary>Returns true for a visible text, except the account id, which differs between runs.</summary>
    static bool IsRecorded(Label label) => label.Enabled && label.Text != "" && label.Text != Account.I.accId.v;

    static string DescribeLoadingScreen(LoadingScreen cover)
    {
        if (!cover.GetCanvas().Enabled)
        {
            return "the cover is open";
        }
        bool isClosed = cover.GameObject.GetAllBelow<AnimXPositionGo>().TrueForAll(static mover => mover.Get<Rect>()!.AnchoredPosition.Y == 0f);
        return isClosed ? "the cover is closed" : "the shards move";
    }
}
