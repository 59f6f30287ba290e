using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;

namespace Orvex.Benchmarks.Goals;

/// <summary>Runs whatever has goals, one after the other, and prints each figure beside what it may be.</summary>
static class GoalsTable
{
    /// <summary>The names of all measurements.</summary>
    public static IEnumerable<string> Names => Types.Select(static type => type.Name).Order();

    static IEnumerable<Type> Types => typeof(IGoals).Assembly.GetTypes().Where(static type => type is { IsClass: true, IsAbstract: false } && typeof(IGoals).IsAssignableFrom(type));

    /// <returns>The exit code: 1 when a goal is missed.</returns>
    public static int Run(string filter)
    {
        Console.WriteLine($"{"",-76} {"figure",10} {"",-7} {"at most",8}");
        // The client is static: what one measure leaves behind mustn't weigh on the next.
        return Names.Where(name => name.Contains(filter, StringComparison.OrdinalIgnoreCase)).Select(RunAlone).ToList().Max();
    }

    public static int RunOne(string name, Extent extent)
    {
        bool isMet = true;
        Play(name, extent, figure =>
        {
            Console.WriteLine(figure);
            figure.Found.ToList().ForEach(Console.WriteLine);
            isMet &= figure.IsMet;
        });
        return isMet ? 0 : 1;
    }

    /// <summary>Throws when it doesn't get through, and says how far it got.</summary>
    public static void Play(string name, Extent extent, Action<Figure> tell)
    {
        string last = "its beginning";
        try
        {
            foreach (var figure in ((IGoals)Activator.CreateInstance(Types.Single(type => type.Name == name))!).Measure(extent))
            {
                last = $"\"{figure.Name}\"";
                tell(figure);
            }
        }
        catch (Exception e)
        {
            throw new InvalidOperationException($"{name} doesn't get on after {last}: {e.Message}", e);
        }
    }

    static int RunAlone(string name)
    {
        using var process = Process.Start(Environment.ProcessPath!, ["goal", name]);
        process.WaitForExit();
        return process.ExitCode == 0 ? 0 : 1;
    }
}
