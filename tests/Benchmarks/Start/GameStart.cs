using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;

namespace Orvex.Benchmarks.Start;

/// <summary>
/// The whole program with its server, from its process to the first section of the game, on an empty data folder and on the one that
/// this left behind. It draws without a display, with whatever the machine has for that.
/// </summary>
public class GameStart : IMeasurement
{
    const int Starts = 5;

    public virtual string Name => $"start of the game, median of {Starts} at 960 by 540, in milliseconds";

    protected virtual string[] Options => ["--size", "960x540"];

    public string Measure()
    {
        var first = new List<Dictionary<string, double>>();
        var later = new List<Dictionary<string, double>>();
        for (int i = 0; i < Starts; i++)
        {
            string folder = Directory.CreateTempSubdirectory("orvex-start-").FullName;
            first.Add(Start(folder));
            later.Add(Start(folder));
            Directory.Delete(folder, recursive: true);
            // All of them take a minute on a quiet machine, and much longer on a busy one.
            Console.Error.WriteLine($"{i + 1} of {Starts}: {Total(first[^1]):F0} and {Total(later[^1]):F0} ms");
        }

        var parts = first[0].Keys.Select(part => $"{part,-20} {Median(first, run => run[part]),14:F0} {Median(later, run => run[part]),14:F0}");
        return string.Join('\n', parts
            .Prepend($"{"to the first section",-20} {Median(first, Total),14:F0} {Median(later, Total),14:F0}")
            .Prepend($"\n{"",-20} {"empty folder",14} {"filled folder",14}"));
    }

    static double Total(Dictionary<string, double> run) => run.Where(part => part.Key != "LongestFrame").Sum(part => part.Value);

    static double Median(List<Dictionary<string, double>> runs, Func<Dictionary<string, double>, double> value) => runs.Select(value).Order().ElementAt(runs.Count / 2);

    Dictionary<string, double> Start(string folder)
    {
        string program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Orvex.exe" : "Orvex");
        var start = new ProcessStartInfo(program, ["--data", folder, "--time-start", .. Options]) { RedirectStandardOutput = true };
        start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
        start.Environment["SDL_AUDIO_DRIVER"] = "dummy";
        using var game = Process.Start(start)!;
        string[] lines = game.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        game.WaitForExit();
        return lines.Select(line => line.Split(' ')).ToDictionary(words => words[0], words => double.Parse(words[1], CultureInfo.InvariantCulture));
    }
}
