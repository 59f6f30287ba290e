using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>Announces each attack on the player's station once, anywhere; two at once one after the other, and none while somebody talks to the player.</summary>
public class StationAttackObserver : SessionListener
{
    readonly HashSet<string> _announced = [.. Hub.Bequest.AnnouncedAttacks ?? []];
    readonly Queue<Notification> _waiting = new();
    CachedService<StarbaseService> _starbases;

    /// <summary>The next session doesn't repeat them.</summary>
    internal IReadOnlyCollection<string> Announced => _announced;

    protected override void Listen() => NotificationsEvents.NotificationsChangedEvent += OnNotificationsChanged;

    /// <summary>Whoever comes back is warned of what had to wait.</summary>
    protected override void OnApplicationPrepareReload()
    {
        _announced.ExceptWith(_waiting.Select(static attack => attack.Uuid));
        _waiting.Clear();
    }

    protected override void OnUpdate()
    {
        if (_waiting.Count == 0 || DialogueSystem.IsDialogueActive() || UIManager.Instance.StationWarningLoadAndShow is not { InProgress: false, IsShownOrShowing: false } warning)
            return;

        // The attack may be over by then.
        var attack = _waiting.Dequeue();
        if (HasExpired(attack))
            return;
        _starbases.Required.NotifyIncomingAttack();
        warning.LoadAndShowWithContext(attack.IncomingFleetParams);
    }

    void OnNotificationsChanged(NotificationProducerType producer)
    {
        if (producer != NotificationProducerType.IncomingFleet)
            return;

        foreach (var attack in NotificationManager.Instance.GetNotifications(producer).Where(IsNews).ToList())
        {
            _announced.Add(attack.Uuid);
            _waiting.Enqueue(attack);
        }
    }

    bool IsNews(Notification notification) => notification is { IncomingFleetParams.TargetType: NotificationIncomingAttackTargetType.Station }
        && !HasExpired(notification) && !_announced.Contains(notification.Uuid);

    static bool HasExpired(Notification notification) => notification.ExpiryTimestamp?.ToDateTime() <= DateTimeUtils.UtcNow;
}
