using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Bench;

/// <summary>How long players look at nothing: from the start of the process to its first picture, beside a window with nothing in it.</summary>
static class FirstPicture
{
    const string Shown = "shown";
    const int Rounds = 5;

    /// <summary>What this program does instead of measuring when it is started by itself.</summary>
    public static readonly Dictionary<string, Action> Programs = new()
    {
        ["bare"] = ShowBareWindow,
        ["game"] = ShowGame,
    };

    /// <summary>How many bare windows could have opened in that time. Both take turns, on a computer as busy as it is, and the best round of each counts.</summary>
    public static double Measure()
    {
        double game = double.MaxValue;
        double bare = double.MaxValue;
        for (int round = 0; round < Rounds; round++)
        {
            game = Math.Min(game, Measure("game"));
            bare = Math.Min(bare, Measure("bare"));
        }
        return game / bare;
    }

    static double Measure(string program)
    {
        ProcessStartInfo start = new(Environment.ProcessPath!, program) { RedirectStandardOutput = true };
        if (OperatingSystem.IsLinux())
        {
            start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
        }
        start.Environment["SDL_AUDIO_DRIVER"] = "dummy";
        long before = Stopwatch.GetTimestamp();
        using Process process = Process.Start(start)!;
        string? line = process.StandardOutput.ReadLine();
        double time = Stopwatch.GetElapsedTime(before).TotalMilliseconds;
        process.WaitForExit();
        return line == Shown ? time : throw new InvalidOperationException($"\"{program}\" showed nothing: {line}");
    }

    static unsafe void ShowBareWindow()
    {
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        SDL_Window* window = SDL_CreateWindow("Bare", 1280, 720, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        SDL_GL_CreateContext(window);
        SDL_GL_SwapWindow(window);
        Console.WriteLine(Shown);
    }

    /// <summary>The same as the game's own program, up to the first frame.</summary>
    static void ShowGame()
    {
        GameContent content = GameHost.Prepare(Path.Combine(AppContext.BaseDirectory, "content"));
        using Window window = new(new WindowOptions { Title = "Brimquaver" });
        using GameHost game = new(window.Graphics, new GameOptions(content)
        {
            Language = CultureInfo.InstalledUICulture.TwoLetterISOLanguageName,
            Files = new DiskFiles(),
            DataFolder = Directory.CreateTempSubdirectory("player").FullName,
        });
        using Speakers speakers = new(game.Mixer);
        window.AttachInput(game.Controls);
        game.Start();
        do
        {
            window.Update();
            game.Loop.RunFrame();
            game.Draw();
            window.Present();
        }
        while (game.Loop.Scenes.Current.Roots.Count == 0);
        Console.WriteLine(Shown);
    }
}
