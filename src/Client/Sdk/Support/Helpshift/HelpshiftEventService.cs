/*
 * Receives the library's named events and translates them into analytics calls, and keeps the
 * latest count of unread messages. HelpshiftMobileIntegration installs it as the listener, reads
 * the count and sets the callback. Unknown event names are ignored.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

namespace Halvane;

/// <summary>Hears from the provider's library what the player does there.</summary>
public class HelpshiftEventService(ICustomerSupportAnalytics helpshiftAnalytics)
{
    /// <summary>
    /// Zero until the library first reports a count.
    /// </summary>
    public int UnreadMessageCount { get; private set; }
    /// <summary>
    /// Holds whatever was assigned last: a plain assignment replaces the earlier callback.
    /// </summary>
    public Action<int>? OnMessageCountChange { get; set; }

    public void HandleHelpshiftEvent(string eventName, Dictionary<string, object>? eventData)
    {
        switch (eventName)
        {
            // Without a readable count the case doesn't match, and the earlier count stays.
            case "receivedUnreadMessageCount" when Number("count") is { } count:
                // Stored before the callback runs, so a callback that reads the property sees the
                // new count.
                UnreadMessageCount = count;
                OnMessageCountChange?.Invoke(count);
                break;
            case "helpshiftSessionStarted":
                helpshiftAnalytics.TrackSessionBegin();
                break;
            case "helpshiftSessionEnded":
                helpshiftAnalytics.TrackSessionEnd();
                break;
            case "conversationStart":
                helpshiftAnalytics.TrackNewConversation();
                break;
            case "messageAdd":
                helpshiftAnalytics.TrackUserReplyToConversation();
                break;
            case "csatSubmit":
                helpshiftAnalytics.TrackUserAcceptedResolution();
                // A survey without a readable rating still counts as an accepted resolution, but
                // sends no score.
                if (Number("rating") is { } rating)
                    helpshiftAnalytics.TrackUserCompletedSatisfactionSurvey(rating.ToString(CultureInfo.InvariantCulture));
                break;
        }

        // Goes through text, so an int 3, a long 3 and the text "3" all give 3. "3.5", a missing
        // key and missing data give null.
        int? Number(string key) => eventData?.GetValueOrDefault(key) is { } value &&
            int.TryParse(Convert.ToString(value, CultureInfo.InvariantCulture), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;
    }

    public void AuthenticationFailedForUser(HelpshiftAuthenticationFailureReason reason) =>
        ZRLogger.LogWarning("[Helpshift X] Error authenticating user: " + reason);
}
