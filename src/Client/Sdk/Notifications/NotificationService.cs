/*
 * Parses notification payloads from JSON, hands opened ones to callbacks and reports campaign
 * messages to analytics. An opened notification is put into a single slot, which HandOver empties
 * once the service is ready and a callback exists. Openings, new callbacks and the ready signal
 * each try HandOver, so these may come in any order. Received notifications are reported only and
 * never reach the callbacks.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>Hands what an opened notification carries to those who wait for it, and reports the publisher's own messages.</summary>
public class NotificationService(INotificationAnalytics notificationAnalytics) : INotificationService
{
    Action<bool, Dictionary<string, object?>>? _onNotificationOpen;
    (bool IsRemote, Dictionary<string, object?> Data)? _pendingNotificationOpen;
    bool readyForNotificationCallbacks;

    public void SetOnNotificationOpen(Action<bool, Dictionary<string, object?>> callback)
    {
        _onNotificationOpen += callback;
        HandOver();
    }

    /// <summary>Has to be called when everybody has started who may want to hear of opened notifications. The latest one has waited for this.</summary>
    public void SetReadyForNotificationCallbacks()
    {
        readyForNotificationCallbacks = true;
        HandOver();
    }

    /// <summary>
    /// A second opening before the hand-over replaces the first for the callbacks, yet both are
    /// reported if they are remote.
    /// </summary>
    public void NotificationOpened(bool isRemote, string notificationPayload) => Take(notificationPayload, data =>
    {
        _pendingNotificationOpen = (isRemote, data);
        HandOver();
        if (isRemote)
            TrackPushMessage(data, clicked: true);
    });

    public void NotificationReceived(bool isRemote, string notificationPayload) =>
        Take(notificationPayload, data => TrackPushMessage(data, clicked: false));

    /// <summary>
    /// JSON that isn't an object, such as [1,2], is dropped without a log entry. From
    /// {"a":"x","b":{"c":1}} the receiver gets a as a string and b as a JObject.
    /// </summary>
    static void Take(string payload, Action<Dictionary<string, object?>> take)
    {
        try
        {
            // Dates stay the texts that they are.
            if (JsonConvert.DeserializeObject<JToken>(payload, new JsonSerializerSettings { DateParseHandling = DateParseHandling.None }) is JObject message)
                take(message.Properties().ToDictionary(static member => member.Name, static member => ValueOf(member.Value)));
        }
        catch (Exception)
        {
            ZRLogger.LogError(
                "Ignoring notification payload because it can't be parsed as a dictionary from json. This isn't necessarily a problem. Data received was: ["
                + payload + "].");
        }
    }

    /// <summary>Objects and lists stay JSON.</summary>
    static object? ValueOf(JToken token) => token is JValue value ? value.Value : token;

    /// <summary>
    /// The invariant culture keeps numbers alike on every device: 1.5 never becomes "1,5". Objects
    /// and lists become JSON on one line.
    /// </summary>
    static string? TextOf(object? value) => value is JToken json ? json.ToString(Formatting.None) : Convert.ToString(value, System.Globalization.CultureInfo.InvariantCulture);

    void HandOver()
    {
        if (!readyForNotificationCallbacks || _onNotificationOpen == null || _pendingNotificationOpen is not { } opened)
            return;

        // Emptied before the call, so that a callback which registers another one, and thereby
        // enters HandOver again, doesn't get the same notification twice.
        _pendingNotificationOpen = null;
        _onNotificationOpen(opened.IsRemote, opened.Data);
    }

    void TrackPushMessage(Dictionary<string, object?> data, bool clicked)
    {
        // The type has to be a JSON string equal to that of Remote. For message_id the key is
        // enough, even with a null value.
        if (data.GetValueOrDefault("notification_type") as string != NotificationType.Remote.Value || !data.ContainsKey("message_id"))
            return;

        // Serialized even when it is plain text, unlike the other members: the text x is sent as
        // "x" with its quotes.
        var metadata = data.GetValueOrDefault("metadata") is { } value ? JsonConvert.SerializeObject(value) : null;
        if (clicked)
            notificationAnalytics.TrackPushMessageClicked(Text("message_id"), Text("campaign_id"), Text("subcampaign_id"), metadata, Text("execution_id"));
        else
            notificationAnalytics.TrackPushMessageReceived(Text("message_id"), Text("campaign_id"), Text("subcampaign_id"), metadata, Text("execution_id"));

        // A missing key and a null value both give null, which lets NotificationAnalytics leave
        // out the optional parameters.
        string? Text(string key) => data.GetValueOrDefault(key) is { } member ? TextOf(member) : null;
    }
}
