/*
 * Reports push status, tokens, token errors and messages; NotificationApi subscribes the first
 * three to PushTokenProvider's events, and NotificationService calls the two message methods.
 */
namespace Halvane;

public interface INotificationAnalytics
{
    void TrackPushStatus(bool status);
    void TrackPushTokenReceived(string pushToken);
    void TrackPushTokenRegisterError(string error);
    void TrackPushMessageReceived(string? messageId, string? campaignId, string? subCampaignId, string? metadata, string? executionId);
    void TrackPushMessageClicked(string? messageId, string? campaignId, string? subCampaignId, string? metadata, string? executionId);
}
