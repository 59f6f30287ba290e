using System;
using System.Diagnostics;
using System.Globalization;
using System.Linq;
using Orvex.Benchmarks;
using Orvex.Benchmarks.Goals;
using Orvex.Benchmarks.Pictures;

// dotnet run -c Release --project tests/Benchmarks [part of a name]
// dotnet run -c Release --project tests/Benchmarks goals [part of a name]
// dotnet run -c Release --project tests/Benchmarks goal NAME [WIDTH HEIGHT]
// dotnet run -c Release --project tests/Benchmarks goal OpeningScreens [parts of the screens' names]
// dotnet run -c Release --project tests/Benchmarks pictures
if (args is ["goal", var drawn, var first, var second] && int.TryParse(first, CultureInfo.InvariantCulture, out int width) && int.TryParse(second, CultureInfo.InvariantCulture, out int height))
    return GoalsTable.RunOne(drawn, new LongForm((width, height)));
if (args is ["goal", var name, .. var parts])
    return GoalsTable.RunOne(name, new LongForm(null, parts));
if (args is ["pictures"])
    return FrontPictures.Take();
if (args is ["goals", .. var names])
    return GoalsTable.Run(names.FirstOrDefault() ?? "");

const int Runs = 15;
TimeSpan runTime = TimeSpan.FromMilliseconds(100);
string filter = args.FirstOrDefault() ?? "";

var contests = typeof(IBenchmark).Assembly.GetTypes()
    .Where(type => type.IsClass && typeof(IBenchmark).IsAssignableFrom(type))
    .SelectMany(type => ((IBenchmark)Activator.CreateInstance(type)!).Contests())
    .Where(contest => contest.Name.Contains(filter, StringComparison.OrdinalIgnoreCase));

Console.WriteLine($"{"median of " + Runs + " alternating runs",-44} {"ours",12} {"other",12} {"ratio",8}");
foreach (Contest contest in contests)
{
    Measure(contest.Ours);
    Measure(contest.Other);
    var ours = new double[Runs];
    var other = new double[Runs];
    for (int run = 0; run < Runs; run++)
    {
        ours[run] = Measure(contest.Ours);
        other[run] = Measure(contest.Other);
    }
    double a = Median(ours), b = Median(other);
    Console.WriteLine($"{contest.Name,-44} {a,9:F2} us {b,9:F2} us {a / b,8:F2}");
}

var measurements = typeof(IMeasurement).Assembly.GetTypes()
    .Where(type => type.IsClass && typeof(IMeasurement).IsAssignableFrom(type))
    .Select(type => (IMeasurement)Activator.CreateInstance(type)!)
    .Where(measurement => measurement.Name.Contains(filter, StringComparison.OrdinalIgnoreCase));
foreach (IMeasurement measurement in measurements)
    Console.WriteLine($"{measurement.Name}: {measurement.Measure()}");
return 0;

// Microseconds for one call.
double Measure(Action work)
{
    long calls = 0;
    var watch = Stopwatch.StartNew();
    while (watch.Elapsed < runTime)
    {
        for (int i = 0; i < 16; i++)
            work();
        calls += 16;
    }
    return watch.Elapsed.TotalMicroseconds / calls;
}

static double Median(double[] values) => values.Order().ElementAt(values.Length / 2);
