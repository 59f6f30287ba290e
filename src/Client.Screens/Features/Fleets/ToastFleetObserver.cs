using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>One of the player's fleets is about to be attacked, has emptied its mine, came too late for a fight, or was lost to a star.</summary>
public class ToastFleetObserver : ToastObserver
{
    /// <summary>Each fleet's last stay at a mine that was empty when the player was told. Each start meets it anew.</summary>
    const string EmptyMinesKey = "empty_mines_told";

    readonly HashSet<string> _displayedIncomingFleetNotifications = [];
    readonly HashSet<long> _lostFleets = [];

    static UserProfileManager Profiles => UserProfileManager.Instance;
    static NotificationManager Notifications => NotificationManager.Instance;
    static FleetsManager Fleets => FleetsManager.Instance;

    protected override void Listen()
    {
        FleetEvents.PlayerFleetsChangedEvent += PlayerFleetsChangedEventHandler;
        NotificationsEvents.NotificationsChangedEvent += NotificationsChangedEventHandler;
        DeploymentEvents.OnFleetsUpdatedEvent += OnFleetsUpdatedEventHandler;
        UserProfileEvents.OnUserProfileUpdatedEvent += OnUserProfilesUpdated;
    }

    void NotificationsChangedEventHandler(NotificationProducerType type)
    {
        if (type == NotificationProducerType.TargetLost)
            TellLostTargets();
        if (type != NotificationProducerType.IncomingFleet)
            return;

        foreach (var notification in Notifications.GetNotifications(type))
        {
            // It finds nobody now, but may do so again when the ship no longer hides.
            if (notification?.ExpiryTimestamp?.ToDateTime() <= notification?.CreatedTimestamp?.ToDateTime())
                _displayedIncomingFleetNotifications.Remove(notification!.Uuid);
            if (notification?.IncomingFleetParams is not { TargetType: NotificationIncomingAttackTargetType.Fleet, QuickScanResult: { } attacker } attack
                || notification.ExpiryTimestamp?.ToDateTime() <= DateTimeUtils.UtcNow
                || IsExpired(notification, "Fleet") || _displayedIncomingFleetNotifications.Contains(notification.Uuid)
                || DeploymentManager.Instance.GetDeployedFleet(attacker.TargetFleetId)?.HasActiveStatusEffect(StatusEffectType.Cloaked) == true)
                continue;

            // The warning waits for the attacker's name.
            var profile = FindProfile(attacker);
            if (profile is { IsLocalPlayer: true } or { IsPlayer: true, IsFetched: false })
                continue;
            try
            {
                FactionsManager.Instance.TryGetFaction(attacker.FactionId, out var faction);
                var captain = attacker.BridgeOfficers.TryGetValue(0, out var officer) ? SpecManager.Instance.GetOfficerSpec(officer.OfficerId) : null;
                var data = new IncomingAttackNotificationData(notification, Fleets.GetFleetPlayerData(attack.TargetFleetId), captain,
                    Profiles.GetLocalUserProfile(), profile, faction);
                _displayedIncomingFleetNotifications.Add(notification.Uuid);
                EnqueueToast(new Toast(faction == null ? ToastState.IncomingAttack : ToastState.IncomingAttackFaction, null, "", OnClickIncomingAttackToast, GameEvents.TOASTS_SHOW_NEGATIVE, data)
                {
                    Timeout = ToastTimeout.Long, Lasts = () => IsUnderWay(notification.Uuid)
                });
            }
            catch (ArgumentException exception)
            {
                Debug.LogErrorFormat((int)OrvexLogGroups.Toasts, "Skipping notification Type {0} UUID {1} Error {2}", notification.ProducerType, notification.Uuid, exception.Message);
            }
        }
    }

    /// <summary>True until the attacker is there, or has turned away.</summary>
    static bool IsUnderWay(string attack) =>
        Notifications.GetNotifications(NotificationProducerType.IncomingFleet).Exists(told => told?.Uuid == attack && told.ExpiryTimestamp?.ToDateTime() > DateTimeUtils.UtcNow);

    void TellLostTargets()
    {
        foreach (var notification in Notifications.GetNotifications(NotificationProducerType.TargetLost))
        {
            if (notification.TargetLostParams is { } lost && !IsExpired(notification, "Fleet"))
                EnqueueToast(new Toast(ToastState.Standard, BattleLogLocaleSettings.With(_localeSettings.TargetLost, (int)lost.TargetLostReason), _localeSettings.TargetLostIconId, null,
                    GameEvents.TOASTS_SHOW_NEUTRAL, null));
        }
    }

    void OnUserProfilesUpdated(IReadOnlyList<UserProfile> profiles) => NotificationsChangedEventHandler(NotificationProducerType.IncomingFleet);

    static UserProfile? FindProfile(QuickScanFleetData attacker)
    {
        if (attacker.FleetType == DeployedFleetType.Player)
            return Profiles.GetUserProfile(attacker.TargetId, null, false);
        var profile = Profiles.CreateNonPlayerUserProfile(attacker.TargetId, attacker.FleetType, attacker.IdRefs?.LocaId ?? 0);
        if (profile != null && attacker.ShipLevels.Count > 0)
            profile.Level = attacker.ShipLevels.First().Value;
        return profile;
    }

    static void OnClickIncomingAttackToast(Toast toast)
    {
        if (toast.Data is IncomingAttackNotificationData attack)
            Fleets.RequestViewFleet(attack.TargetedFleet, false);
    }

    void PlayerFleetsChangedEventHandler(List<FleetPlayerData> fleets)
    {
        foreach (var fleet in fleets)
        {
            if (fleet is not { CurrentState: FleetState.Mining, MiningData: { } mine } || !fleet.HasAttribute(FleetStateAttributes.MineDepleted))
                continue;

            var (told, name) = (PersistentPrefsManager.Instance.GetStringList(EmptyMinesKey, true), $"{fleet.ID} ");
            var stay = name + mine.OccupyTimeString;
            if (!told.Contains(stay))
                EnqueueToast(new Toast(ToastState.Standard, _localeSettings.MiningDepletedLocaleContext, _localeSettings.MiningDepletedIconId, ToastClickedToViewFleet,
                    GameEvents.TOASTS_SHOW_NEUTRAL, fleet)
                { UserDataLong = fleet.ID, IsToldOnce = true, Told = () => Remember(stay, name) });
        }
    }

    static void Remember(string stay, string fleet) => PersistentPrefsManager.Instance.SetStringList(EmptyMinesKey,
        [.. PersistentPrefsManager.Instance.GetStringList(EmptyMinesKey, true).Where(other => !other.StartsWith(fleet, StringComparison.Ordinal)), stay], true);

    static void ToastClickedToViewFleet(Toast toast)
    {
        if (Fleets.GetFleetPlayerData(toast.UserDataLong) is { } fleet)
            Fleets.RequestViewFleet(fleet, false);
    }

    void OnFleetsUpdatedEventHandler(List<FleetDeployedData> deployedFleets)
    {
        foreach (var fleet in deployedFleets)
        {
            if (fleet is not { FleetType: DeployedFleetType.Player, IsLocalPlayer: true })
                continue;
            if (fleet.CauseOfDestruction != DamageSources.Hazard)
                _lostFleets.Remove(fleet.ID);
            else if (_lostFleets.Add(fleet.ID))
                EnqueueToast(new Toast(ToastState.Standard, _localeSettings.DestroyedByHazard, _localeSettings.DestroyedByHazardIconId, null, GameEvents.TOASTS_SHOW_NEGATIVE, fleet));
        }
    }
}
