using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Reflection;

namespace Orvex.Breaks;

/// <summary>What a test said of the code.</summary>
/// <param name="Fault">Empty when it passed.</param>
/// <param name="Reached">The breaks that it came by.</param>
internal sealed record Verdict(string Fault, double Seconds, HashSet<int> Reached)
{
    public bool Passed => Fault.Length == 0;
}

/// <summary>Runs single tests in a process of their own, as a break may leave nothing behind that works.</summary>
internal sealed class TestProcess(string assembly) : IDisposable
{
    /// <summary>What the program is started with to be that process.</summary>
    public const string Argument = "--test";

    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(1);

    private Process? _process;

    /// <summary>Runs a test with one of the breaks, or with none.</summary>
    public Verdict Run(string test, int broken = -1)
    {
        _process ??= Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [Argument, assembly])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            // The game speaks the machine's language, and the tests read its English.
            Environment = { ["LC_ALL"] = "C.UTF-8" },
        })!;
        _process.StandardInput.WriteLine($"{broken}\t{test}");
        var answer = _process.StandardOutput.ReadLineAsync();
        if (!answer.Wait(s_patience) || answer.Result?.Split('\t') is not [var fault, var seconds, var reached])
        {
            Dispose();
            return new Verdict("It never ended.", s_patience.TotalSeconds, []);
        }

        return new Verdict(fault, double.Parse(seconds, CultureInfo.InvariantCulture),
            [.. reached.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(static id => int.Parse(id, CultureInfo.InvariantCulture))]);
    }

    /// <summary>Whether a test fails with a break.</summary>
    public bool Notices(string test, int broken)
    {
        if (Run(test, broken).Passed)
        {
            return false;
        }

        // What the break has left behind would make others fail, too.
        if (!Run(test).Passed)
        {
            Dispose();
        }

        return true;
    }

    public void Dispose()
    {
        _process?.Kill(true);
        _process?.Dispose();
        _process = null;
    }

    /// <summary>The other side: answers each line with a verdict.</summary>
    public static void Answer(string assembly)
    {
        using var answers = new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true };
        Console.SetOut(TextWriter.Null);
        var broken = Assembly.LoadFrom(assembly).GetType("Broken")!;
        var reached = (bool[])broken.GetField("Reached")!.GetValue(null)!;
        var tests = Tests.Find().ToDictionary(static test => test.UniqueID);
        while (Console.ReadLine()?.Split('\t') is [var id, var test])
        {
            Array.Clear(reached);
            broken.GetField("Times")!.SetValue(null, 0);
            broken.GetField("Id")!.SetValue(null, int.Parse(id, CultureInfo.InvariantCulture));
            var watch = Stopwatch.StartNew();
            var fault = Tests.Run(tests[test]);
            broken.GetField("Id")!.SetValue(null, -1);
            var seconds = watch.Elapsed.TotalSeconds.ToString(CultureInfo.InvariantCulture);
            answers.WriteLine($"{fault}\t{seconds}\t{string.Join(',', Enumerable.Range(0, reached.Length).Where(one => reached[one]))}");
        }
    }
}
