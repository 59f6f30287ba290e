/*
 * Turns push happenings into analytics events and one device property. The two message methods
 * differ just in the event name and share Track, which builds the parameters. Without an event API
 * each call does nothing, so callers need not check whether analytics is there.
 */
using System.Collections.Generic;

namespace Halvane;

/// <summary>Tells the publisher whether its messages arrive and are read.</summary>
public class NotificationAnalytics(IAnalyticsEventApi? events) : INotificationAnalytics
{
    public void TrackPushStatus(bool status) => events?.TrackDeviceProperty("sys.push_enabled", status);

    public void TrackPushTokenReceived(string pushToken) =>
        events?.TrackCustomEvent("sys.push_token_received", new() { ["push_token"] = pushToken }, EventPriority.High);

    public void TrackPushTokenRegisterError(string error) =>
        events?.TrackCustomEvent(EventType.Game, "sys.push_token_error", new() { ["push_token_error"] = error }, EventPriority.High);

    public void TrackPushMessageReceived(string? messageId, string? campaignId, string? subCampaignId, string? metadata, string? executionId) =>
        Track("sys.push_message_received", messageId, campaignId, subCampaignId, metadata, executionId);

    public void TrackPushMessageClicked(string? messageId, string? campaignId, string? subCampaignId, string? metadata, string? executionId) =>
        Track("sys.push_message_clicked", messageId, campaignId, subCampaignId, metadata, executionId);

    /// <summary>
    /// The key message_id is sent even when its value is null, while the other keys are left out
    /// when null. With message "7", campaign "c" and nothing else, the event carries message_id and
    /// campaign_id alone.
    /// </summary>
    void Track(string name, string? messageId, string? campaignId, string? subCampaignId, string? metadata, string? executionId)
    {
        var parameters = new Dictionary<string, object?> { ["message_id"] = messageId };
        Add("campaign_id", campaignId);
        Add("execution_id", executionId);
        Add("subcampaign_id", subCampaignId);
        Add("metadata", metadata);
        events?.TrackCustomEvent(name, parameters, EventPriority.High);

        // Writes into the dictionary captured from Track, so it has to be called before the event
        // is sent.
        void Add(string key, string? value)
        {
            if (value != null)
                parameters.Add(key, value);
        }
    }
}
