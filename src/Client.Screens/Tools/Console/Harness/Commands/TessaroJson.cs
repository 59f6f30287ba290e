using System;
using System.Collections.Generic;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Halvane.Tessaro;

/// <summary>How tests, metrics and the words of the harness's service are written: public fields under their own names.</summary>
public static class TessaroJson
{
    static readonly JsonSerializerOptions Options = new() { IncludeFields = true, IgnoreReadOnlyProperties = true, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, Options);

    /// <summary>Null for a text that holds no such thing.</summary>
    public static T? Read<T>(string json) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(json, Options);
        }
        catch (Exception e) when (e is JsonException or NotSupportedException)
        {
            Log.Info($"TESSARO: no {typeof(T).Name}: {e.Message}");
            return null;
        }
    }

    /// <summary>What people may have written by hand: commands that make no sense are left out. Null for a text that holds none.</summary>
    public static List<TessaroCommand>? ReadCommands(string json) => Read<List<TessaroCommand>>(json)?.FindAll(static command =>
        command is { CommandName: not "" } && (command.TargetHierarchyPath is not { } path || path.nodes?.TrueForAll(static node => node != null) == true));
}
