using System.Collections.Generic;

namespace Vantro.Client.Sections;

/// <summary>What directors keep between two visits of their sections, and what the last change was asked for with.</summary>
public class SectionStorage
{
    readonly Dictionary<SectionID, object?> _storage = new();

    public object? LastTriggerArgs { get; set; }

    /// <summary>What the page that the last change led to opens first. Whoever does so takes it away; it never waits for another visit.</summary>
    public object? First { get; set; }

    public object? GetState(SectionID id) => _storage.GetValueOrDefault(id);

    public void SetState(SectionID id, object? state) => _storage[id] = state;

    public void RemoveState(SectionID id) => _storage.Remove(id);

    public string GetDebugInfo() => $"Count: {_storage.Count} | Elements {string.Join(", ", _storage.Values)}";
}
