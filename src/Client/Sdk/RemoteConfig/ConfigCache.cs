using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>Named sets of settings: those that ship with the game, and over them those of this device.</summary>
public class ConfigCache
{
    const string UserFile = "dynamic_remote_config_cache.json";

    readonly Dictionary<string, (List<ConfigProperty> Properties, DateTime Timestamp)> _cache = new();

    public ConfigCache(bool loadFromFs)
    {
        if (!loadFromFs)
            return;

        if (PackagedResources.Load<string>($"HalvaneConfig/{CommonConfig.GetConfig(false)?.ApiKey}/default-config") is { } shipped)
            Load(shipped);
        var file = Path.Combine(AppInfo.DataFolder, UserFile);
        try
        {
            if (File.Exists(file))
                Load(File.ReadAllText(file));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZRLogger.LogError("Failed to read text file: " + e);
        }
    }

    public (List<ConfigProperty> Properties, DateTime Timestamp)? Find(string name) => _cache.TryGetValue(name, out var entry) ? entry : null;

    /// <summary>All of it or nothing.</summary>
    public void Load(string json)
    {
        var entries = new Dictionary<string, (List<ConfigProperty>, DateTime)>();
        try
        {
            using var reader = new JsonTextReader(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
            foreach (var (name, entry) in JObject.Load(reader))
            {
                if (entry is not JObject kept || kept["properties"]?.ToObject<List<ConfigProperty>>() is not { } properties
                    || (string?)kept["timestamp"] is not { } timestamp)
                    throw new FormatException($"The entry {name} is not whole.");
                entries.Add(name, (properties, ReadTime(timestamp)));
            }
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidCastException or ArgumentException)
        {
            ZRLogger.LogError("Could not parse stored cache entries.");
            return;
        }

        foreach (var (name, entry) in entries)
            _cache[name] = entry;
    }

    /// <summary>Older versions wrote it as the device's language does.</summary>
    static DateTime ReadTime(string text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, out var time) ? time : DateTime.Parse(text, CultureInfo.CurrentCulture);
}
