using System;
using System.Diagnostics;
using System.Linq;

namespace Orvex.Benchmarks.Goals;

/// <summary>Runs whatever has goals, one after the other, and prints each figure beside what it may be.</summary>
static class GoalsTable
{
    /// <returns>The exit code: 1 when a goal is missed.</returns>
    public static int Run(string filter)
    {
        Console.WriteLine($"{"",-76} {"figure",10} {"",-7} {"at most",8}");
        var types = typeof(IGoals).Assembly.GetTypes()
            .Where(type => type.IsClass && typeof(IGoals).IsAssignableFrom(type) && type.Name.Contains(filter, StringComparison.OrdinalIgnoreCase))
            .OrderBy(type => type.Name);
        // The client is static: what one measure leaves behind mustn't weigh on the next.
        return types.Select(type => RunAlone(type.Name)).ToList().Max();
    }

    public static int RunOne(string name)
    {
        var type = typeof(IGoals).Assembly.GetTypes().Single(type => type.Name == name);
        bool isMet = true;
        foreach (var figure in ((IGoals)Activator.CreateInstance(type)!).Measure())
        {
            Console.WriteLine(figure);
            isMet &= figure.IsMet;
        }

        return isMet ? 0 : 1;
    }

    static int RunAlone(string name)
    {
        using var process = Process.Start(Environment.ProcessPath!, ["goal", name]);
        process.WaitForExit();
        return process.ExitCode == 0 ? 0 : 1;
    }
}
