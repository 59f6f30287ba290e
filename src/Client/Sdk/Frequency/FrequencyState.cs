using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

namespace Halvane.FrequencyCapping;

/// <summary>How often something has been shown.</summary>
[JsonObject(MemberSerialization.OptIn)]
public class FrequencyState
{
    [JsonProperty] public int totalImpressions;

    /// <summary>Impressions in this run of the game, so they aren't stored.</summary>
    public int sessionImpressions;

    /// <summary>One for each cap that counts within a time.</summary>
    [JsonProperty] public List<FrequencyWindow> windows = [];

    public FrequencyState(IEnumerable<FrequencyOption> options) =>
        windows.AddRange(options.Where(static option => FrequencyPeriodCalculator.AvailableUnits.ContainsKey(option.Unit)).Select(static option => new FrequencyWindow(option)));

    [JsonConstructor]
    FrequencyState()
    {
    }

    /// <summary>Takes over what was counted for the caps that are still the same.</summary>
    public void MergeState(FrequencyState other)
    {
        foreach (var window in other.windows)
        {
            var place = windows.FindIndex(own => own.frequencyOption == window.frequencyOption);
            if (place >= 0)
                windows[place] = window;
        }

        (totalImpressions, sessionImpressions) = (other.totalImpressions, other.sessionImpressions);
    }
}
