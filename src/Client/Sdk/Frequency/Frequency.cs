/*
 * Holds the caps on how often something may be shown, the operator that joins them and the counts
 * so far. GetFrequencyFromJson builds one from JSON and is strict about caps but lenient about the
 * operator.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Halvane.FrequencyCapping;

/// <summary>How often something may be shown, and how often it was.</summary>
public class Frequency
{
    List<FrequencyOption> _frequencyOptions = [];

    /// <summary>New ones begin to count anew.</summary>
    public List<FrequencyOption> FrequencyOptions
    {
        get => _frequencyOptions;
        // Replaces the counts too, so counts to be restored must be assigned to Stats after the
        // options. Adding to the list in place doesn't reset them.
        set => (_frequencyOptions, Stats) = (value, new FrequencyState(value));
    }

    public FrequencyOperator Operator { get; set; }
    public FrequencyState Stats { get; set; } = new([]);

    /// <exception cref="ArgumentException">A cap can't be read, and without it the message might be shown too often.</exception>
    public static Frequency GetFrequencyFromJson(JToken node) =>
        new() { Operator = GetFrequencyOperator(node, "freqOperator"), FrequencyOptions = GetFrequencyOptions(node, "freqOptions") };

    public override string ToString() => $"Operator: {Operator}, Frequencies: {string.Join(", ", _frequencyOptions)}";

    /// <summary>
    /// A missing or unknown operator becomes AND rather than an error.
    /// </summary>
    static FrequencyOperator GetFrequencyOperator(JToken node, string key) =>
        NameOrNumber<FrequencyOperator>(JsonUtils.GetStringProperty(node, key, true, null)) ?? FrequencyOperator.AND;

    static List<FrequencyOption> GetFrequencyOptions(JToken node, string key)
    {
        // No list means no caps; anything else that isn't an array throws.
        if (JsonUtils.HasNoKeyOrNull(node, key))
            return [];
        if (node[key] is not JArray options)
            throw new ArgumentException($"\"{key}\" is no list.");

        return options.Select(static option => new FrequencyOption(
            JsonUtils.GetIntProperty(option, "impressions", false, 0),
            NameOrNumber<FrequencyUnit>(JsonUtils.GetStringProperty(option, "unit", false, null)) ?? throw new ArgumentException("No such unit."),
            JsonUtils.GetIntProperty(option, "period", true, 0))).ToList();
    }

    /// <summary>
    /// Takes names in their exact case, or numbers. TryParse accepts any number that fits, so
    /// IsDefined rejects those without a member.
    /// </summary>
    static T? NameOrNumber<T>(string? text) where T : struct, Enum => Enum.TryParse(text, out T value) && Enum.IsDefined(value) ? value : null;
}
