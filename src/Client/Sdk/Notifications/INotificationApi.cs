using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>The device's own notifications, which are seen when the game isn't, and messages that the publisher pushes to it.</summary>
public interface INotificationApi
{
    void TryToApproveNotifications(bool nonIntrusive);
    void ScheduleLocalNotification(string msg, int secondsUntilShown);

    /// <summary>Takes back what was shown or is still to come.</summary>
    void ClearLocalNotifications();

    /// <summary>Takes back what is still to come. What the player can see already stays.</summary>
    void CancelWaitingNotifications();

    void SetOnPushTokenReceived(Action<string> callback);

    /// <summary>The address of this device for pushed messages; null before it has one.</summary>
    string? GetPushToken();

    /// <param name="callback">Whether the message was pushed, and what it carries. Earlier callbacks stay.</param>
    void SetOnNotificationOpen(Action<bool, Dictionary<string, object?>> callback);
}
