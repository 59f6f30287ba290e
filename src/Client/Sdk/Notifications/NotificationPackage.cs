using Vantro.Client.Core;

namespace Halvane;

[NotBuilt]
public static class NotificationPackage
{
    public static INotificationApi NotificationApi { get; set; } = new NoNotifications();

    sealed class NoNotifications : INotificationApi
    {
        public void ScheduleLocalNotification(string msg, int secondsUntilShown)
        {
        }

        public void ClearLocalNotifications()
        {
        }

        public void TryToApproveNotifications(bool nonIntrusive)
        {
        }
    }
}
