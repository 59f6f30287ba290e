#nullable enable
using System.Collections.Generic;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Notifications;

/// <summary>The features' way to what the server has told the player.</summary>
public class NotificationManager : MonoSingleton<NotificationManager>
{
    CachedService<NotificationsService> _notificationServiceCache;

    /// <summary>Those of the latest arrival.</summary>
    public List<Notification> GetNotifications(NotificationProducerType type) => _notificationServiceCache.Service.GetNotifications(type);
}
