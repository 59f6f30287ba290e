namespace Vantro.Orvex.Notifications;

/// <summary>Something that waits for its turn to be shown.</summary>
public class UINotification(Notification data, NotificationCategory category)
{
    public Notification Data => data;
    public NotificationCategory Category => category;
    public bool Consumed { get; private set; }

    /// <summary>The player has seen it, or doesn't need to.</summary>
    public void Consume()
    {
        if (Consumed)
            return;

        Consumed = true;
        NotificationManager.Instance.Complete(this);
    }

    public override string ToString() => $"[UINotification: Category={category} Data={data}]";
}
