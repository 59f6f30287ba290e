/*
 * Keeps text facts by key in memory, where a later value for the same key replaces the earlier one
 * with a warning.
 */
using System.Collections.Generic;

namespace Halvane;

/// <summary>Facts that packages want to see in every event.</summary>
public class DevicePropertiesStorage
{
    readonly Dictionary<string, string> deviceProperties = new();

    public void Add(string key, string value)
    {
        if (deviceProperties.ContainsKey(key))
            ZRLogger.LogWarning("DevicePropertiesStorage replacing a key value that was already added.");
        deviceProperties[key] = value;
    }

    public string? Get(string key) => deviceProperties.GetValueOrDefault(key);

    /// <summary>
    /// Copies the pairs, so later calls of Add or Clear don't alter a set already handed out.
    /// </summary>
    public HashSet<KeyValuePair<string, string>> GetAll() => [.. deviceProperties];

    public void Clear() => deviceProperties.Clear();
}
