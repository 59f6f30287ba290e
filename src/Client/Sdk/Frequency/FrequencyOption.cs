using System.Globalization;
using Newtonsoft.Json;

namespace Halvane.FrequencyCapping;

/// <summary>How often at most.</summary>
/// <param name="Impressions">How often it may be shown.</param>
/// <param name="Unit">Within what.</param>
/// <param name="Period">How many units that are, for units of time.</param>
public readonly record struct FrequencyOption([property: JsonProperty] int Impressions, [property: JsonProperty] FrequencyUnit Unit, [property: JsonProperty] int Period)
{
    public override int GetHashCode() => unchecked(((Impressions * 397) ^ (int)Unit) * 397 ^ Period);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"Impressions: {Impressions}, Unit: {Unit}, Period: {Period}");
}
