namespace Halvane;

/// <summary>The system's side of notifications.</summary>
public interface INotificationNativeService
{
    void UpdatePushNotificationStatus();
    void TryToApproveNotifications(bool nonIntrusive);

    /// <param name="title">Null for the game's name.</param>
    void ScheduleLocalNotification(string? title, string msg, int secondsUntilShown);

    void ClearLocalNotifications();

    /// <summary>Cancels what waits; what was shown stays.</summary>
    void CancelWaitingNotifications();
}
