namespace Vantro.Orvex.PushNotifications;

/// <summary>What is said when a job of one kind is done.</summary>
public class JobNotificationContext
{
    [Stored] public JobType Type;
    [Stored] public LocaleTextContext Notification = new();

    /// <summary>Names what the job has made. Empty when the message says all.</summary>
    [Stored] public LocaleTextContext TextParam = new();
}
