using System;
using System.Collections.Generic;

namespace Halvane.InAppMessaging.Models;

/// <summary>Something that the publisher wants to tell players, at certain places and to some of them.</summary>
public class InAppMessage : IEquatable<InAppMessage>, IComparable<InAppMessage>, IFrequent
{
    public string Id { get; set; } = "";

    /// <summary>A name for people who work with it.</summary>
    public string Name { get; set; } = "";

    /// <summary>The places of the game where it may appear, by the names that the game gives them.</summary>
    public List<string> Placements { get; set; } = [];

    public InAppMessageType Type { get; set; }

    /// <summary>How the game lays it out.</summary>
    public string? TemplateId { get; set; }

    /// <summary>What the layout wants to know.</summary>
    public Dictionary<string, object>? TemplateProperties { get; set; }

    public string Bundle { get; set; } = "";

    /// <summary>Who is to see it.</summary>
    public string? Rules { get; set; }

    /// <summary>The lowest comes first.</summary>
    public int Priority { get; set; }

    public Frequency? Frequency { get; set; }
    public int Version { get; set; }
    public DateTime? StartDate { get; set; }
    public DateTime? EndDate { get; set; }

    /// <summary>Null for one that isn't there or is no text.</summary>
    public string? TextOf(string property) => TemplateProperties?.GetValueOrDefault(property) as string;

    public bool Equals(InAppMessage? other) => other?.Id == Id;

    public override bool Equals(object? obj) => Equals(obj as InAppMessage);

    public override int GetHashCode() => Id.GetHashCode(StringComparison.Ordinal);

    public int CompareTo(InAppMessage? other) => Priority.CompareTo(other?.Priority ?? int.MinValue);

    public override string ToString() =>
        $"Id: {Id}, Name: {Name}, Placements: {string.Join(' ', Placements)}, TemplateId: {TemplateId}, TemplateProperties: {TemplateProperties?.Count}, Bundle: {Bundle}, " +
        $"Rules: {Rules}, Priority: {Priority}, , Frequency: {Frequency}, Version: {Version}, StartDate: {StartDate}, EndDate: {EndDate}";
}
