#nullable enable
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.PushNotifications;

/// <summary>What is said when a job of one kind is done.</summary>
public class JobNotificationContext
{
    public JobType Type;
    public LocaleTextContext Notification = new();

    /// <summary>Names what the job has made. Empty when the message says all.</summary>
    public LocaleTextContext TextParam = new();
}
