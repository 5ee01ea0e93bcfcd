using System.Diagnostics;

namespace Bench;

/// <summary>Runs a measurement in a new process, where no code is compiled and no memory is used yet.</summary>
static class ChildProcess
{
    public const string Option = "--child";

    static readonly Dictionary<string, Action> _programs = new()
    {
        ["bare"] = FirstPicture.ShowBareWindow,
        ["chapter"] = ChapterFrames.Print,
        ["memory"] = MemoryUse.PrintPeak,
    };

    /// <summary>Runs a measurement in this process.</summary>
    public static void RunHere(string name) => _programs[name]();

    /// <summary>Runs a measurement with the real program's runtime settings, and returns the numbers that it prints.</summary>
    public static double[] Run(string name)
    {
        string gameSettings = Path.Join(AppContext.BaseDirectory, "Brimquaver.runtimeconfig.json");
        using Process process = Process.Start(Describe("dotnet", "exec", "--runtimeconfig", gameSettings, typeof(ChildProcess).Assembly.Location, Option, name))!;
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0
            ? [.. output.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(double.Parse)]
            : throw new InvalidOperationException($"The measurement \"{name}\" failed.");
    }

    /// <summary>Describes a process that needs neither a screen nor speakers.</summary>
    public static ProcessStartInfo Describe(string program, params string[] arguments)
    {
        ProcessStartInfo start = new(program, arguments) { RedirectStandardOutput = true };
        if (OperatingSystem.IsLinux())
        {
            start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
        }
        start.Environment["SDL_AUDIO_DRIVER"] = "dummy";
        return start;
    }
}
