using System.Collections.Generic;

namespace Vantro.Orvex.Notifications;

/// <summary>What waits to be shown, by category, the oldest first.</summary>
public class NotificationsDataContainer
{
    readonly Dictionary<NotificationCategory, Queue<UINotification>> _queues = [];
    readonly HashSet<NotificationCategory> _busy = [];

    /// <summary>The server sends all that there are each time; each waits once.</summary>
    readonly HashSet<string> _known = [];

    public void EnqueueNotifications(List<Notification> notifications)
    {
        foreach (var notification in notifications)
        {
            if (!_known.Add(notification.Uuid))
                continue;

            var category = NotificationManager.ProducerToCategory(notification.ProducerType);
            QueueOf(category).Enqueue(new UINotification(notification, category));
        }
    }

    /// <summary>The category is busy until it is freed.</summary>
    public UINotification? DequeueNotification(NotificationCategory category)
    {
        if (IsCategoryBusy(category) || !QueueOf(category).TryDequeue(out var next))
            return null;

        _busy.Add(category);
        return next;
    }

    public void FreeCategory(NotificationCategory category) => _busy.Remove(category);
    public bool IsCategoryBusy(NotificationCategory category) => _busy.Contains(category);
    public int GetNotificationCount(NotificationCategory category) => QueueOf(category).Count;

    public void CancelAllNotificationsOfType(NotificationCategory category)
    {
        while (QueueOf(category).TryDequeue(out var cancelled))
            cancelled.Consume();
    }

    public void Clear()
    {
        _queues.Clear();
        _busy.Clear();
        _known.Clear();
    }

    Queue<UINotification> QueueOf(NotificationCategory category)
    {
        if (!_queues.TryGetValue(category, out var queue))
            _queues[category] = queue = new Queue<UINotification>();
        return queue;
    }
}
