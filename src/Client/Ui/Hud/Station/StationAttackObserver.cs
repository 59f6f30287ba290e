#nullable enable
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.Orvex.Notifications;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.HUD;

/// <summary>Announces each attack on the player's station once, wherever he is.</summary>
public class StationAttackObserver : SessionListener
{
    readonly HashSet<string> _announced = [];
    CachedService<StarbaseService> _starbases;

    protected override void Listen() => NotificationsEvents.NotificationsChangedEvent += OnNotificationsChanged;

    protected override void StopListening() => NotificationsEvents.NotificationsChangedEvent -= OnNotificationsChanged;

    void OnNotificationsChanged(NotificationProducerType producer)
    {
        if (producer != NotificationProducerType.IncomingFleet || NotificationManager.Instance.GetNotifications(producer).FirstOrDefault(IsNews) is not { } attack)
            return;

        _announced.Add(attack.Uuid);
        _starbases.Service.NotifyIncomingAttack();
        UIManager.Instance.StationWarningLoadAndShow!.LoadAndShowWithContext(attack.IncomingFleetParams);
    }

    bool IsNews(Notification notification) => notification is { IncomingFleetParams.TargetType: NotificationIncomingAttackTargetType.Station }
        && !(notification.ExpiryTimestamp?.ToDateTime() <= DateTimeUtils.UtcNow) && !_announced.Contains(notification.Uuid);
}
