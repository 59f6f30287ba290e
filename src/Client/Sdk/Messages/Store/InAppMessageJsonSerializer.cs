/*
 * Builds the compact JSON text of one message, under the property names that
 * InAppMessageDeserializer looks for. Enums are written as their names and dates as Unix time. The
 * display counts aren't part of it; InAppMessageFileStorage keeps those.
 */
using System.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Halvane.InAppMessaging.Provider;

/// <summary>Writes a message as the messaging server does.</summary>
public static class InAppMessageJsonSerializer
{
    public static string JsonString(InAppMessage inAppMessage)
    {
        var json = new JObject
        {
            ["id"] = inAppMessage.Id,
            ["name"] = inAppMessage.Name,
            ["placements"] = new JArray(inAppMessage.Placements),
            ["type"] = inAppMessage.Type.ToString()
        };
        // Null values here and below are left out rather than written as null, so a reader sees a
        // missing property.
        if (inAppMessage.TemplateId != null)
            json["templateId"] = inAppMessage.TemplateId;
        // Each value goes out as a JSON string, whatever its type: a 3 is written as "3".
        if (inAppMessage.TemplateProperties is { } properties)
            json["properties"] = new JObject(properties.Select(static property => new JProperty(property.Key, property.Value.ToString())));
        json["bundle"] = inAppMessage.Bundle;
        if (inAppMessage.Rules != null)
            json["rules"] = inAppMessage.Rules;
        json["priority"] = inAppMessage.Priority;
        json["version"] = inAppMessage.Version;
        if (inAppMessage.StartDate is { } start)
            json["startDate"] = DateTimeExt.ToUnixTime(start);
        if (inAppMessage.EndDate is { } end)
            json["endDate"] = DateTimeExt.ToUnixTime(end);
        // Without a Frequency both the operator and the options are missing.
        if (inAppMessage.Frequency is { } frequency)
        {
            json["freqOperator"] = frequency.Operator.ToString();
            json["freqOptions"] = new JArray(frequency.FrequencyOptions.Select(Write));
        }

        return json.ToString(Formatting.None);
    }

    static JObject Write(FrequencyOption option) => new() { ["impressions"] = option.Impressions, ["unit"] = option.Unit.ToString(), ["period"] = option.Period };
}
