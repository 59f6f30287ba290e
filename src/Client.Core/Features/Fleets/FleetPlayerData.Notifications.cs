using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>What the fleet has to tell the player, until somebody shows it.</summary>
public partial class FleetPlayerData
{
    /// <summary>The first comes first.</summary>
    static readonly FleetNotificationType[] NotificationPriority =
    [
        FleetNotificationType.XPGained, FleetNotificationType.LevelUp, FleetNotificationType.MaxLevelReached, FleetNotificationType.RedAlert,
        FleetNotificationType.CargoCollected, FleetNotificationType.EnRoute
    ];

    // The next to show is the last.
    readonly List<FleetNotification> _notifications = [];

    /// <summary>How far the ship was when it last had something to tell. None before the first time.</summary>
    LevelData? _previousStats;
    FleetState _lastNotificationStateCheck = FleetState.Docked;

    public bool HasNotifications => _notifications.Count > 0;

    public void AddNotification(FleetNotification notification)
    {
        var isCounted = notification.Type is FleetNotificationType.XPGained or FleetNotificationType.LevelUp or FleetNotificationType.MaxLevelReached;
        var pending = _notifications.FindIndex(other => other.Type == notification.Type);
        if (isCounted && pending >= 0)
        {
            _notifications[pending] = new FleetNotification(notification.Type, _notifications[pending].Number + notification.Number);
            return;
        }

        RemoveNotification(notification.Type);
        _notifications.Add(notification);
        var sorted = _notifications.OrderByDescending(static other => Array.IndexOf(NotificationPriority, other.Type)).ToList();
        _notifications.Clear();
        _notifications.AddRange(sorted);
        OnNotificationAdded.Raise();
    }

    public void RemoveNotification(FleetNotificationType type) => _notifications.RemoveAll(notification => notification.Type == type);

    public FleetNotification? PeekNotification() => _notifications.LastOrDefault();

    public FleetNotification? PopNotification()
    {
        var next = PeekNotification();
        if (next != null)
            _notifications.Remove(next);
        return next;
    }

    /// <summary>Tells of each new state once.</summary>
    void UpdateFleetStateChangedNotifications()
    {
        _previousStats ??= GetLevelData();
        // Whoever is destroyed brings nothing home.
        if (IsDestroyed)
            _lastCarriedCargo = null;
        if (CurrentState == _lastNotificationStateCheck)
            return;

        // In the dock the player raises levels by hand, and looks for other news than these.
        var (before, now) = (_previousStats, GetLevelData());
        var levels = now.CurrentLevel - before.CurrentLevel;
        var isBought = levels != 0 && _lastNotificationStateCheck == FleetState.Docked;

        // Two readings of the same value may differ by the error of a float.
        if (!isBought && (int)Math.Round(GetGainedExperience(before, now)) is > 0 and var experience)
            AddNotification(new FleetNotification(FleetNotificationType.XPGained, experience));

        if (!isBought && levels != 0)
        {
            AddNotification(new FleetNotification(FleetNotificationType.LevelUp, levels));
            if (HasShip && now.CurrentLevel >= MaxLevel)
                AddNotification(new FleetNotification(FleetNotificationType.MaxLevelReached, levels));
        }

        _previousStats = now;

        if (_lastCarriedCargo is { Count: > 0 })
            AddNotification(new FleetNotification(FleetNotificationType.CargoCollected, _lastCarriedCargo));
        _lastCarriedCargo = null;

        if (CurrentState == FleetState.Impulsing && PreviousState != FleetState.Impulsing)
            AddNotification(new FleetNotification(FleetNotificationType.EnRoute, 0));
        else if (CurrentState != FleetState.Impulsing)
            RemoveNotification(FleetNotificationType.EnRoute);
        _lastNotificationStateCheck = CurrentState;
    }

    double GetGainedExperience(LevelData before, LevelData now) =>
        !HasShip ? 0 : (double)now.CurrentXP - before.CurrentXP + Ship.GetRequiredTotalXPBetween(before.CurrentLevel, now.CurrentLevel, Hull.Grade);

    /// <summary>The record on the map knows of a new level before the ship's own does, and the experience comes from there.</summary>
    LevelData GetLevelData()
    {
        var experience = GetStat(StatType.XP);
        var level = StatsOverride is BaseFleet { HasShip: true } deployed ? deployed.Level : Level;
        // At its last level a ship has none, though its bar is full.
        return new LevelData { CurrentLevel = level, CurrentXP = level >= Hull?.LastLevel ? 0 : (float)experience.CurrentValue, RequiredXP = (float)experience.MaxValue };
    }
}
