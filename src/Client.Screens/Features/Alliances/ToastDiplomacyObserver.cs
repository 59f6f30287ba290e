/*
 * Shows a toast when a notification says that the standing towards another alliance has changed.
 * OnNotificationsChanged skips what is expired or already in _told and fetches the target's
 * profile, from which Tell builds the toast. The Uuid is stored before the fetch, and a failed
 * fetch tells nothing.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>The player's alliance has a new friend or enemy.</summary>
public class ToastDiplomacyObserver : ToastObserver
{
    readonly HashSet<string> _told = [];

    protected override void Listen() => NotificationsEvents.NotificationsChangedEvent += OnNotificationsChanged;

    void OnNotificationsChanged(NotificationProducerType type)
    {
        if (type != NotificationProducerType.AllianceDiplomacyChanged)
            return;
        foreach (var notification in NotificationManager.Instance.GetNotifications(type))
        {
            // Its name may not be known yet.
            if (notification?.DiplomacyParams is { } news && !IsExpired(notification, "Diplomacy") && _told.Add(notification.Uuid))
                AllianceManager.Instance.FetchAllianceProfile(news.TargetAllianceId, new CallbackContainer<AllianceProfile>(alliance => Tell(alliance, (int)news.Status), null));
        }
    }

    /// <summary>
    /// The status is the number of the enum value and picks the word in the second line.
    /// </summary>
    void Tell(AllianceProfile alliance, int status) => EnqueueToast(new Toast(ToastState.DiplomacyUpdated, _localeSettings.AllianceNameContext, _localeSettings.AllianceIconId, null,
        GameEvents.TOASTS_SHOW_NEUTRAL, alliance, alliance.Tag, alliance.Name, "")
    {
        SecondaryTextLocaleTextContext = new LocaleTextContext(_localeSettings.DiplomacyNameContext) { IdentifierParameters = [status] }
    });
}
