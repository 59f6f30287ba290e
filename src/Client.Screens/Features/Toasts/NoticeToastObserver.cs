using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>Makes news of notifications, of each once. One that names somebody whom the game doesn't know yet waits for the name.</summary>
public abstract class NoticeToastObserver : ToastObserver
{
    readonly HashSet<string> _told = [];
    readonly List<Notification> _waiting = [];

    /// <summary>Whether the player is there to read it.</summary>
    bool _hasSessionStarted;

    protected abstract NotificationProducerType Producer { get; }

    protected override void Listen()
    {
        NotificationsEvents.NotificationsChangedEvent += OnNotificationsChanged;
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        UserProfileEvents.OnUserProfileUpdatedEvent += OnUserProfilesUpdated;
        AllianceEvents.OnAllianceProfilesUpdatedEvent += OnAllianceProfilesUpdated;
    }

    /// <summary>Whether the notification is whole, and of the kind that the observer tells of.</summary>
    protected abstract bool Concerns(Notification notification);

    /// <summary>Whether it is also for whoever was away when it happened.</summary>
    protected virtual bool OutlastsAbsence(Notification notification) => false;

    /// <returns>False when somebody has to be known first.</returns>
    protected abstract bool TryTell(Notification notification);

    void OnNotificationsChanged(NotificationProducerType type)
    {
        if (type != Producer)
            return;

        foreach (var notification in NotificationManager.Instance.GetNotifications(type))
        {
            if (notification != null && Concerns(notification) && (OutlastsAbsence(notification) || !IsExpired(notification, Producer.ToString())) && _told.Add(notification.Uuid))
                TellOrWait(notification);
        }
    }

    void OnGameSessionStarted()
    {
        _hasSessionStarted = true;
        TellWhatWaits();
    }

    void OnUserProfilesUpdated(IReadOnlyList<UserProfile> profiles) => TellWhatWaits();

    void OnAllianceProfilesUpdated(IReadOnlyList<AllianceProfile> profiles) => TellWhatWaits();

    void TellWhatWaits()
    {
        var waiting = _waiting.ToList();
        _waiting.Clear();
        waiting.ForEach(TellOrWait);
    }

    void TellOrWait(Notification notification)
    {
        if (!_hasSessionStarted || !TryTell(notification))
            _waiting.Add(notification);
    }
}
