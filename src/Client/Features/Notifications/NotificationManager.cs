using System.Collections.Generic;

namespace Vantro.Orvex.Notifications;

/// <summary>
/// What the server has told the player. Features read it by who tells it; what should reach the player one after the other waits here for a free
/// moment. When that is, the graph in content/resources/Notifications decides.
/// </summary>
public class NotificationManager : MonoSingleton<NotificationManager>
{
    /// <summary>A notification has its turn. Whoever shows something that the player has to answer consumes it then.</summary>
    public static HubEvent<UINotification> OnShowUINotification;
    public static HubEvent<UINotification> OnUINotificationCompleted;

    /// <summary>Kinds that never wait here: their features show them at once.</summary>
    [Stored] public List<NotificationProducerType> IgnoreNotifications = [];

    readonly NotificationsDataContainer _dataContainer = new();
    CachedService<NotificationsService> _notificationServiceCache;

    /// <summary>Whether the player can be told now, which is so at home and on the map.</summary>
    public static NotificationSceneStatus CurrentSceneStatus =>
        SectionManager.Current is var section && (section is SectionID.Starbase_Exterior or SectionID.Starbase_Interior || SectionSceneChangeController.IsNavigationSection(section))
            ? NotificationSceneStatus.All : NotificationSceneStatus.Off;

    public static NotificationCategory ProducerToCategory(NotificationProducerType type) => type switch
    {
        NotificationProducerType.Mission => NotificationCategory.Mission,
        NotificationProducerType.UserProfile => NotificationCategory.General,
        NotificationProducerType.PlatformChest => NotificationCategory.PlatformChests,
        NotificationProducerType.Faction => NotificationCategory.Faction,
        NotificationProducerType.Alliance => NotificationCategory.Alliance,
        NotificationProducerType.IncomingFleet => NotificationCategory.IncomingAttack,
        NotificationProducerType.TargetLost => NotificationCategory.TargetLost,
        _ => NotificationCategory.Ignore
    };

    protected override void Listen() => NotificationsEvents.NotificationsChangedEvent += NotificationsChangedEventHandler;

    /// <summary>The notifications of the latest arrival.</summary>
    public List<Notification> GetNotifications(NotificationProducerType type) => _notificationServiceCache.Required.GetNotifications(type);

    /// <summary>Whether the player has one of that kind on the screen.</summary>
    public bool IsCategoryBusy(NotificationCategory category) => _dataContainer.IsCategoryBusy(category);

    public bool CheckNotificationsQueue(NotificationCategory category) => _dataContainer.GetNotificationCount(category) > 0;
    public UINotification? PopNextNotification(NotificationCategory category) => _dataContainer.DequeueNotification(category);
    public void CancelAllNotificationsOfType(NotificationCategory category) => _dataContainer.CancelAllNotificationsOfType(category);

    /// <summary>The next of a category may follow.</summary>
    public void Complete(UINotification notification)
    {
        _dataContainer.FreeCategory(notification.Category);
        OnUINotificationCompleted.Raise(notification);
    }

    void NotificationsChangedEventHandler(NotificationProducerType type)
    {
        if (!IgnoreNotifications.Contains(type))
            _dataContainer.EnqueueNotifications(GetNotifications(type));
    }
}
