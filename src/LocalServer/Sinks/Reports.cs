using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using System.Threading;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>What the client reported about itself lately, for developers who want to see it. It ends with the process.</summary>
internal sealed class Reports
{
    /// <summary>The most that a device can tell at a time. What is made of it takes many times the room.</summary>
    public const int LargestBody = 2 * RequestBody.Usual;

    private const int Most = 1000;
    private const int LongestValue = 2000;
    private const int MostValues = 100;
    private const int MostLetters = 4_000_000;

    private readonly Queue<Report> _latest = new();
    private readonly Lock _gate = new();
    private int _letters;

    public Report[] Latest
    {
        get
        {
            lock (_gate)
            {
                return _latest.ToArray();
            }
        }
    }

    /// <returns>How many there were.</returns>
    public int Add(IEnumerable<Report> reports)
    {
        var count = 0;
        foreach (var report in reports)
        {
            Add(report);
            count++;
        }

        return count;
    }

    /// <summary>Anybody may report, without a key: what is kept of it has its limits.</summary>
    public void Add(Report report)
    {
        report = new Report(Shorten(report.Name), Shorten(report.Values.Take(MostValues)));
        lock (_gate)
        {
            _latest.Enqueue(report);
            _letters += LettersOf(report);
            while (_latest.Count > Most || _letters > MostLetters)
            {
                _letters -= LettersOf(_latest.Dequeue());
            }
        }
    }

    /// <summary>Of two names that are alike by then, the first stays.</summary>
    private static Dictionary<string, object?> Shorten(IEnumerable<KeyValuePair<string, object?>> values) => values
        .Select(static value => (Name: Shorten(value.Key), Value: (object?)Shorten(value.Value?.ToString()))).DistinctBy(static value => value.Name).ToDictionary();

    private static int LettersOf(Report report) => report.Name.Length + report.Values.Sum(static value => value.Key.Length + ((string?)value.Value)!.Length);

    // The text is a new one: it keeps no long body alive.
    public static string Shorten(string? text) => text is { Length: > LongestValue } ? text[..LongestValue] : text ?? "";

    internal sealed record Report(string Name, IReadOnlyDictionary<string, object?> Values)
    {
        public static Report From(string name, JsonNode? members) =>
            new(name, members!.AsObject().ToDictionary(member => member.Key, member => (object?)member.Value?.ToString()));

        public override string ToString() => $"{Name} {string.Join(' ', Values.Select(value => $"{value.Key}={value.Value}"))}";
    }
}
