using System;
using Newtonsoft.Json;

namespace Halvane.FrequencyCapping;

/// <summary>The time for which a cap counts now. It begins with the first impression after the last one has ended.</summary>
[JsonObject(MemberSerialization.OptIn)]
public class FrequencyWindow
{
    /// <summary>Seconds since 1970, as it is stored; 0 for one that was never opened.</summary>
    [JsonProperty] public long startJson;

    /// <inheritdoc cref="startJson"/>
    [JsonProperty] public long endJson;
    [JsonProperty] public int totalImpressions;
    [JsonProperty] public FrequencyOption frequencyOption;

    DateTime? _start, _end;

    public FrequencyWindow(FrequencyOption option) => frequencyOption = option;

    [JsonConstructor]
    FrequencyWindow()
    {
    }

    public DateTime? Start { get => _start; set => (_start, startJson) = (value, Seconds(value)); }

    /// <summary>The last moment that belongs to it.</summary>
    public DateTime? End
    {
        get => _end ??= endJson == 0 ? null : DateTimeExt.FromUnixTime(endJson);
        set => (_end, endJson) = (value, Seconds(value));
    }

    static long Seconds(DateTime? time) => time is { } known ? DateTimeExt.ToUnixTime(known) : 0;
}
