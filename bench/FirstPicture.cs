using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Bench;

/// <summary>The time from the start of the game's process to its first picture, compared with opening an empty window.</summary>
static class FirstPicture
{
    const int Rounds = 10;

    /// <summary>The two programs take turns, so that both meet the same load, and the best round of each counts.</summary>
    /// <param name="folder">Holds a build of src/Desktop.</param>
    public static double Measure(string folder)
    {
        double game = double.MaxValue;
        double bare = double.MaxValue;
        for (int round = 0; round < Rounds; round++)
        {
            DirectoryInfo data = Directory.CreateTempSubdirectory();
            game = Math.Min(game, TimeFirstLine(Path.Join(folder, "Brimquaver"), "--first-picture", "--data", data.FullName));
            bare = Math.Min(bare, TimeFirstLine(Environment.ProcessPath!, ChildProcess.Option, "bare"));
            data.Delete(recursive: true);
        }
        return game / bare;
    }

    /// <summary>Publishes the game into a temporary folder and measures that build. Runs from the repository's root.</summary>
    public static double MeasurePublished()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory();
        try
        {
            using Process publish = Process.Start(ChildProcess.Describe("dotnet", "publish", "src/Desktop", "--self-contained", "--disable-build-servers", "-o", folder.FullName))!;
            string output = publish.StandardOutput.ReadToEnd();
            publish.WaitForExit();
            return publish.ExitCode == 0 ? Measure(folder.FullName) : throw new InvalidOperationException(output);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    public static unsafe void ShowBareWindow()
    {
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        SDL_Window* window = SDL_CreateWindow("Bare", 1280, 720, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        SDL_GL_CreateContext(window);
        SDL_GL_SwapWindow(window);
        Console.WriteLine("shown");
    }

    static double TimeFirstLine(string program, params string[] arguments)
    {
        long before = Stopwatch.GetTimestamp();
        using Process process = Process.Start(ChildProcess.Describe(program, arguments))!;
        string? line = process.StandardOutput.ReadLine();
        double time = Stopwatch.GetElapsedTime(before).TotalMilliseconds;
        process.WaitForExit();
        return line == "shown" ? time : throw new InvalidOperationException($"{program} showed nothing.");
    }
}
