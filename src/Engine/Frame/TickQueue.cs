using System;
using System.Collections.Generic;
using System.Diagnostics;

namespace Vantro.Engine;

/// <summary>
/// Ticks its members when they are due: lower priority values first, then the earliest. What doesn't fit into a frame
/// waits for the next. The first tick comes one interval after joining.
/// </summary>
public sealed class TickQueue
{
    private static readonly Dictionary<string, TickQueue> Named = new(StringComparer.Ordinal);
    private static readonly Comparison<Entry> InOrder = static (a, b) =>
        a.Priority != b.Priority ? a.Priority.CompareTo(b.Priority) : a.Due.CompareTo(b.Due);

    private readonly List<Entry> entries = [];
    private readonly List<Entry> due = [];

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
        if (!entries.Exists(e => ReferenceEquals(e.Item, item)))
        {
            entries.Add(new(item) { Due = Clock.Time + item.TickLength });
        }
    }

    public void Remove(ITicked item)
    {
        var at = entries.FindIndex(e => ReferenceEquals(e.Item, item));
        if (at >= 0)
        {
            entries[at].IsGone = true;
            entries.RemoveAt(at);
        }
    }

    internal static void StepAll()
    {
        foreach (var queue in Named.Values)
        {
            queue.Step();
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
        foreach (var e in entries)
        {
            if (e.Due <= Clock.Time)
            {
                e.Priority = e.Item.Priority;
                due.Add(e);
            }
        }

        due.Sort(InOrder);
        var start = Stopwatch.GetTimestamp();
        var left = MaximumTicks;
        foreach (var e in due)
        {
            if (left-- <= 0 || Stopwatch.GetElapsedTime(start).TotalSeconds > MaximumTime)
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

    private sealed class Entry(ITicked item)
    {
        public readonly ITicked Item = item;
        public double Due;
        public int Priority;
        public bool IsGone;
    }
}
