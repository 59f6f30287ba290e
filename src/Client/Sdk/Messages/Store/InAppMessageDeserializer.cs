/*
 * Turns the messaging server's JSON text into InAppMessage objects. GetInAppMessagesFromResponse
 * cuts the "messages" list into one text per message, has GetInAppMessageFromJson parse each, and
 * then drops the ones that came back as null or whose type the game doesn't support. A message
 * that fails is logged and reported within its own try, so the rest of the list goes on.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Halvane.InAppMessaging.Provider;

/// <summary>Reads what the messaging server says. One message that it can't read keeps no other away.</summary>
public class InAppMessageDeserializer(IInAppMessageTypesProvider typesProvider) : IInAppMessageDeserializer
{
    const int LastPriority = 9999;

    /// <summary>
    /// Null, as when nothing was stored yet, gives an empty list. OfType drops the nulls of
    /// messages that couldn't be read, so IsSupported needs no null check.
    /// </summary>
    public List<InAppMessage> GetInAppMessagesFromResponse(string? inAppMessageData) => inAppMessageData == null
        ? []
        : JsonUtils.GetListJsonClassProperties(Parse(inAppMessageData), "messages", true, null).Select(GetInAppMessageFromJson).OfType<InAppMessage>().Where(IsSupported).ToList();

    public InAppMessage? GetInAppMessageFromJson(string inAppMessageJson)
    {
        try
        {
            var node = Parse(inAppMessageJson);
            return new InAppMessage
            {
                Id = JsonUtils.GetStringProperty(node, "id", false, null)!,
                Name = JsonUtils.GetStringProperty(node, "name", false, null)!,
                Placements = JsonUtils.GetListProperties(node, "placements", false),
                Type = GetTypeFromString(JsonUtils.GetStringProperty(node, "type", false, null)!),
                TemplateId = JsonUtils.GetStringProperty(node, "templateId", false, null),
                TemplateProperties = JsonUtils.GetDictionaryProperties(node, "properties"),
                Bundle = JsonUtils.GetStringProperty(node, "bundle", true, "")!,
                Rules = JsonUtils.GetStringProperty(node, "rules", true, ""),
                Priority = JsonUtils.GetIntProperty(node, "priority", true, LastPriority),
                Version = JsonUtils.GetIntProperty(node, "version", true, 0),
                StartDate = JsonUtils.GetDateTimeProperty(node, "startDate", true),
                EndDate = JsonUtils.GetDateTimeProperty(node, "endDate", true),
                Frequency = Frequency.GetFrequencyFromJson(node)
            };
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            ZRLogger.LogError("Failed to parse In App Message :" + inAppMessageJson);
            HalvaneServiceFactory.GetService<ErrorReporterManager>().ReportException(e, null, null);
            return null;
        }
    }

    /// <summary>Dates stay the texts that they are.</summary>
    static JToken Parse(string json)
    {
        // Json.NET would by default turn strings that look like ISO dates into date tokens, even
        // inside names or properties, and they would read back in another format.
        using var reader = new JsonTextReader(new System.IO.StringReader(json)) { DateParseHandling = DateParseHandling.None };
        return JToken.ReadFrom(reader);
    }

    InAppMessageType GetTypeFromString(string typeValue)
    {
        // The name must match exactly, including case. Checking the names first matters because
        // Enum.Parse also takes numbers: "77" would become a value without a name, but here it
        // becomes DEFAULT.
        if (Enum.GetNames<InAppMessageType>().Contains(typeValue))
            return Enum.Parse<InAppMessageType>(typeValue);

        ZRLogger.LogError("InAppMessageType not found: " + typeValue);
        return InAppMessageType.DEFAULT;
    }

    /// <summary>
    /// A message of unknown type arrives here as DEFAULT, so it stays only if the game supports
    /// DEFAULT.
    /// </summary>
    bool IsSupported(InAppMessage message) => typesProvider.GetSupportedTypes().Contains(message.Type);
}
