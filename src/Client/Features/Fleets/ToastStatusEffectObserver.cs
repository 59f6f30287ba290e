using System.Collections.Generic;
using Vantro.Client.Localization;
using Vantro.Orvex.Combat;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.PlayerProfile;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.HUD;

/// <summary>A ship's ability has helped or weakened one of the player's fleets.</summary>
public class ToastStatusEffectObserver : ToastObserver
{
    readonly HashSet<string> _told = [];
    readonly List<Notification> _pendingNotifications = [];

    protected override void Listen()
    {
        NotificationsEvents.NotificationsChangedEvent += NotificationsChangedEventHandler;
        UserProfileEvents.OnUserProfileUpdatedEvent += UserProfilesUpdatedEventHandler;
    }

    void NotificationsChangedEventHandler(NotificationProducerType type)
    {
        if (type != NotificationProducerType.ShipAbility)
            return;
        foreach (var notification in NotificationManager.Instance.GetNotifications(type))
        {
            if (notification?.ShipAbilityParams != null && !ToastManager.Instance.IsToastExpired(notification.CreatedTimestamp.ToDateTime(), "Status effect") && _told.Add(notification.Uuid))
                CreateToast(notification);
        }
    }

    void UserProfilesUpdatedEventHandler(IReadOnlyList<UserProfile> profiles)
    {
        var waiting = _pendingNotifications.ToArray();
        _pendingNotifications.Clear();
        foreach (var notification in waiting)
            CreateToast(notification);
    }

    /// <summary>Waits for the name of who did it.</summary>
    void CreateToast(Notification notification)
    {
        var ability = notification.ShipAbilityParams;
        var fleet = LocaleUtilities.Localize(BattleLogLocaleSettings.With(_localeSettings.FleetNameContext, FleetsManager.Instance.GetPlayerFleetIndex(ability.TargetFleetId)), false, false);
        var duration = LocaleUtilities.LocalizeTimeToTwoDegrees(ability.Duration * 1000);
        if (ability.UserId == UserProfileManager.Instance.GetLocalUserProfile()?.UserId)
            EnqueueToast(new Toast(ToastState.Standard, _localeSettings.ShipSupportedSelfTextContext, "", null, GameEvents.TOASTS_SHOW_NEUTRAL, null, fleet, duration));
        else if (UserProfileManager.Instance.GetUserProfile(ability.UserId, null, false) is not { IsFetched: true } user)
            _pendingNotifications.Add(notification);
        else
            EnqueueToast(ability.AbilityType == NotificationShipAbilityType.NotificationShipAbilityShipSupported
                ? new Toast(ToastState.Standard, _localeSettings.ShipSupportedTextContext, "", null, GameEvents.TOASTS_SHOW_POSITIVE, null, fleet, user.Name, duration)
                : new Toast(ToastState.Standard, _localeSettings.ShipDisruptedTextContext, "", null, GameEvents.TOASTS_SHOW_NEGATIVE, null, fleet, user.Name, duration));
    }
}
