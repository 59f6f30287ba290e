using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>
/// Ticks its members when they are due: lower priority values first, then the earliest. What doesn't fit into a frame
/// waits for the next. The first tick comes one interval after joining.
/// </summary>
public sealed class TickQueue
{
    private static readonly OrderedDictionary<string, TickQueue> Named = new(StringComparer.Ordinal);
    private static readonly Comparison<Entry> InOrder = static (a, b) => (a.Priority, a.Due, a.Number).CompareTo((b.Priority, b.Due, b.Number));

    private readonly Dictionary<ITicked, Entry> entries = new(ReferenceEqualityComparer.Instance);
    private readonly List<Entry> due = [];
    private int joined;

    private TickQueue(string name) => Name = name;

    public string Name { get; }

    public int Count => entries.Count;

    /// <summary>Ticks in one frame at most.</summary>
    public int MaximumTicks { get; set; } = int.MaxValue;

    /// <summary>Seconds in one frame after which no further tick begins.</summary>
    public double MaximumTime { get; set; } = double.PositiveInfinity;

    /// <summary>The queue of this name, shared by all who ask for it.</summary>
    public static TickQueue Of(string name)
    {
        if (!Named.TryGetValue(name, out var queue))
        {
            Named.Add(name, queue = new(name));
        }

        return queue;
    }

    /// <summary>Joining twice counts once.</summary>
    public void Add(ITicked item)
    {
        if (!entries.ContainsKey(item))
        {
            entries.Add(item, new(item, ++joined) { Due = Clock.Time + item.TickLength });
        }
    }

    public void Remove(ITicked item)
    {
        if (entries.Remove(item, out var entry))
        {
            entry.IsGone = true;
        }
    }

    internal static void StepAll()
    {
        // A tick may ask for a queue that nobody had before.
        for (var i = 0; i < Named.Count; i++)
        {
            Named.GetAt(i).Value.Step();
        }
    }

    internal static void ClearAll()
    {
        foreach (var queue in Named.Values)
        {
            queue.entries.Clear();
        }

        Named.Clear();
    }

    private void Step()
    {
        due.Clear();
        foreach (var e in entries.Values)
        {
            if (e.Due <= Clock.Time)
            {
                e.Priority = e.Item.Priority;
                due.Add(e);
            }
        }

        due.Sort(InOrder);
        var start = Clock.Source.GetTimestamp();
        var left = MaximumTicks;
        foreach (var e in due)
        {
            if (left-- <= 0 || Clock.Source.GetElapsedTime(start).TotalSeconds > MaximumTime)
            {
                break;
            }

            // An earlier tick may have taken it out.
            if (!e.IsGone)
            {
                e.Due = Clock.Time + e.Item.TickLength;
                Guard.Run(e.Item, static i => i.OnTicked());
            }
        }
    }

    private sealed class Entry(ITicked item, int number)
    {
        public readonly ITicked Item = item;
        /// <summary>Whoever joined first comes first of those that are due together.</summary>
        public readonly int Number = number;
        public double Due;
        public int Priority;
        public bool IsGone;
    }
}
