namespace Brimquaver.Testing;

/// <summary>A player who clicks, presses and fights at random, restarts the game and comes back on other days. It reads no text.</summary>
public sealed class MonkeyBot(HeadlessGame game, int seed)
{
    static readonly Key[] _kArrows = [Key.Left, Key.Right, Key.Up, Key.Down];
    static readonly Key[] _kKeys = [.. _kArrows, Key.Enter, Key.Enter, Key.Space, Key.Escape, Key.PageDown, Key.PageUp];
    static readonly Key[] _kFightKeys = [Key.A, Key.D, Key.S, Key.Space, Key.J, Key.K, Key.L];
    static readonly (int Width, int Height)[] _kWindows = [(1024, 768), (1280, 720), (1680, 720)];

    readonly Random _random = new(seed);
    readonly List<string> _log = [];

    /// <summary>The last actions and the screen, for a failure message.</summary>
    public string Report => $"Seed {seed}, after: {string.Join(", ", _log.TakeLast(25))}. Scene {game.SceneName} shows: {string.Join(" | ", game.Texts)}";

    /// <summary>The time that the bot has spent fighting.</summary>
    public double SecondsFought { get; private set; }

    /// <summary>True on the main page with nothing over it.</summary>
    public bool IsHome => MenuController.I?.CurrentPage is CanvasMain { IsOpen: true } main && game.Host.Interface.Focus.Page?.Rect.Canvas == main.GetCanvas();

    static bool IsInFight => LevelController.I?.hero != null && TimeX.dtEnemies > 0f;

    public void Step()
    {
        Action action = _random.Next(100) switch
        {
            < 70 when IsInFight => () => Do("fight", Fight),
            < 50 => () => ClickAnyControl(times: 1),
            < 58 => () => ClickAnyControl(times: 3),
            < 62 => ClickAnywhere,
            < 84 => () => Press(Pick(_kKeys)),
            < 86 => Drag,
            < 88 => TurnWheel,
            < 96 => () => Do("wait", () => game.Play(1)),
            < 98 => () => Do("next day", () => game.SkipHours(_random.Next(5, 200))),
            < 99 => Resize,
            _ => () => Do("restart", game.Restart),
        };
        action();
        StartAgainIfEnded();
    }

    /// <summary>Looks for the way to the main page with one input device, without a restart. Returns false at a dead end.</summary>
    public bool TryGoHome(bool useKeys)
    {
        // Leaving a level takes a lucky sequence of keys. The limit is high enough for that never to look like a dead end.
        const int MaxTries = 1500;
        for (int tries = 0; tries < MaxTries && !IsHome; tries++)
        {
            bool goesBack = _random.Next(3) > 0;
            if (useKeys)
            {
                Press(goesBack ? Key.Escape : Pick(_kArrows));
                Press(goesBack || IsHome ? Key.Up : Key.Enter);
            }
            else if (goesBack && game.ClickableControls.Find(static control => control.Get<BackButton>() != null) is { } back)
            {
                Click(back, times: 1);
            }
            else
            {
                ClickAnyControl(times: 1);
            }
            game.Play(0.3);
            StartAgainIfEnded();
        }
        return IsHome;
    }

    /// <summary>After a quit, and after a reset, whose tutorial the restart skips.</summary>
    void StartAgainIfEnded()
    {
        if (game.Host.Process.IsOver || !LibGeneral.I.onboarding.isTutorialCompleted.v)
        {
            Do("start again", game.Restart);
        }
    }

    /// <summary>Holds random keys, several at a time. It goes on over any page that opens meanwhile, as a player's fingers do.</summary>
    void Fight()
    {
        const int Moves = 20;
        const double MoveSeconds = 0.2;
        KeyDriver keys = new(game);
        for (int move = 0; move < Moves; move++)
        {
            Array.ForEach(_kFightKeys, key => keys.Hold(key, _random.Next(3) == 0));
            game.Play(MoveSeconds);
            SecondsFought += IsInFight ? MoveSeconds : 0;
        }
        keys.ReleaseAll();
    }

    void ClickAnyControl(int times)
    {
        if (game.ClickableControls is { Count: > 0 } controls)
        {
            Click(Pick(controls), times);
        }
        else
        {
            ClickAnywhere();
        }
    }

    /// <summary>Repeated clicks follow each other faster than any animation.</summary>
    void Click(Control control, int times)
    {
        string name = control.GameObject.GetBelow<Label>()?.Text ?? control.GameObject.GetAllBelow<Image>(activeOnly: true).LastOrDefault()?.GameObject.Name ?? "area";
        _log.Add($"click {name} x{times}");
        game.MovePointer(game.PixelOf(control.Rect));
        for (int i = 0; i < times; i++)
        {
            game.Hold(Key.MouseLeft, 1.0 / HeadlessGame.FramesPerSecond);
            game.PlayFrame();
        }
        game.Play(_random.NextDouble() * 0.5);
    }

    void ClickAnywhere() => Do("click anywhere", () => game.ClickAt(PickPixel()));

    void Press(Key key) => Do(key.ToString(), () => game.Press(key));

    void Drag() => Do("drag", () => game.Drag(PickPixel(), PickPixel(), 0.2));

    void TurnWheel() => Do("wheel", () => game.Send(new InputEvent(InputKind.Scroll, Place: new Vector2(0f, _random.Next(-20, 21)))));

    void Resize()
    {
        (int width, int height) = Pick(_kWindows);
        Do($"resize {width}", () => game.Host.Resize(width, height));
        game.PlayFrame();
    }

    void Do(string name, Action action)
    {
        _log.Add(name);
        action();
    }

    Vector2 PickPixel() => game.Host.Interface.ScreenSize * new Vector2(_random.NextSingle(), _random.NextSingle());

    T Pick<T>(IReadOnlyList<T> options) => options[_random.Next(options.Count)];
}
