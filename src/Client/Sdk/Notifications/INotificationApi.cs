namespace Halvane;

/// <summary>The device's own notifications, which are seen when the game isn't.</summary>
public interface INotificationApi
{
    void ScheduleLocalNotification(string msg, int secondsUntilShown);
    void ClearLocalNotifications();
    void TryToApproveNotifications(bool nonIntrusive);
}
