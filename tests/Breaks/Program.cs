/*
 * Finds out which breaks in the given code no test notices. It builds the broken assembly, runs
 * the tests once without a break to learn which breaks they reach, and then tries each break on
 * the tests that reach it. The same program, started with TestProcess.Argument, is the process
 * that runs them.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.Breaks;

if (args is [TestProcess.Argument, var assembly])
{
    TestProcess.Answer(assembly);
    return 0;
}

// An argument that exists as a path is a place, and the others are parts of test names.
var places = args.Where(Path.Exists).ToList();
var names = args.Except(places).ToList();
if (places.Count == 0)
{
    Console.WriteLine("usage: dotnet run --project tests/Breaks FILE-OR-FOLDER... [PART-OF-A-TEST'S-NAME...]");
    return 1;
}

var (broken, breaks) = BrokenBuild.Write(places.ConvertAll(Path.GetFullPath), AppContext.BaseDirectory);
using var process = new TestProcess(broken);
var tests = new List<(string Id, Verdict Verdict)>();
foreach (var test in Tests.Find().Where(test => names.Count == 0 || names.Exists(test.DisplayName.Contains)))
{
    var verdict = process.Run(test.UniqueID);
    if (verdict.Passed)
    {
        tests.Add((test.UniqueID, verdict));
    }
    else
    {
        Console.WriteLine($"{test.DisplayName} fails without a break, and is left out: {verdict.Fault}");
    }
}

Console.WriteLine($"{breaks.Count} breaks, {tests.Count} tests. None of them notices:");
var (noticed, unreached) = (0, new List<Break>());
foreach (var file in breaks.GroupBy(static one => one.File))
{
    // Those that go through most of a file are the likeliest to look at what it does.
    var near = tests.OrderByDescending(test => file.Count(one => test.Verdict.Reached.Contains(one.Id)) / (1 + test.Verdict.Seconds)).ToList();
    foreach (var one in file.OrderBy(static one => one.Line))
    {
        var here = near.Where(test => test.Verdict.Reached.Contains(one.Id)).ToList();
        if (here.Count == 0)
        {
            // A test that doesn't reach a break can't notice it, so nothing is run here.
            unreached.Add(one);
        }
        else if (here.Exists(test => process.Notices(test.Id, one.Id)))
        {
            noticed++;
        }
        else
        {
            Console.WriteLine($"{one.File}({one.Line}): {one.Kind}: {one.Code}");
        }
    }
}

Console.WriteLine("No test comes here:");
foreach (var file in unreached.GroupBy(static one => one.File))
{
    Console.WriteLine($"{file.Key}: {string.Join(", ", file.Select(static one => one.Line).Distinct().Order())}");
}

Console.WriteLine($"{noticed} were noticed, {breaks.Count - noticed - unreached.Count} not, and to {unreached.Count} no test comes.");
return 0;
