using System;
using System.Collections.Generic;
using System.Linq;

namespace Halvane.InAppMessaging.Models;

/// <summary>Why a message is shown now, or isn't.</summary>
public class InAppMessageStatus(string status, List<string>? values) : IEquatable<InAppMessageStatus>
{
    public static InAppMessageStatus Available { get; } = new("available", null);
    public static InAppMessageStatus NotStarted { get; } = new("not-started", null);
    public static InAppMessageStatus Ended { get; } = new("ended", null);

    /// <summary>The game hasn't said that it can show it.</summary>
    public static InAppMessageStatus NotPrefetched { get; } = new("not-prefetched", null);

    /// <summary>The message is for others.</summary>
    public static InAppMessageStatus RuleEngineImparity { get; } = new("rule-engine-imparity", null);

    public string Status { get; set; } = status;
    public List<string>? Values { get; set; } = values;

    /// <param name="values">The units of the caps that are reached.</param>
    public static InAppMessageStatus FrequencyCapped(List<string> values) => new("freq-capped", values);

    public bool Equals(InAppMessageStatus? other) =>
        other?.Status == Status && (Values == null || other.Values == null ? Values == other.Values : Values.SequenceEqual(other.Values));

    public override bool Equals(object? obj) => Equals(obj as InAppMessageStatus);

    public override int GetHashCode() => Status.GetHashCode(StringComparison.Ordinal);

    public override string ToString() => Values == null ? Status : $"{Status} ({string.Join(", ", Values)})";
}
