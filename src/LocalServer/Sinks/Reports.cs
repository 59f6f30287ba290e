using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using System.Threading;

namespace Orvex.LocalServer.Sinks;

/// <summary>What the client reported about itself lately, for developers who want to see it. It ends with the process.</summary>
internal sealed class Reports
{
    private const int Most = 1000;

    private readonly Queue<Report> _latest = new();
    private readonly Lock _gate = new();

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

    public void Add(Report report)
    {
        lock (_gate)
        {
            _latest.Enqueue(report);
            if (_latest.Count > Most)
            {
                _latest.Dequeue();
            }
        }
    }

    internal sealed record Report(string Name, IReadOnlyDictionary<string, object?> Values)
    {
        public static Report From(string name, JsonNode? members) =>
            new(name, members!.AsObject().ToDictionary(member => member.Key, member => (object?)member.Value));

        public override string ToString() => $"{Name} {string.Join(' ', Values.Select(value => $"{value.Key}={value.Value}"))}";
    }
}
