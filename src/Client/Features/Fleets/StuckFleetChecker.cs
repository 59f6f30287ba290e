using System;
using System.Collections.Generic;

namespace Vantro.Orvex.FleetManagement;

/// <summary>Asks the server for help when the fight of a fleet never ends for the client, less and less often.</summary>
public class StuckFleetChecker : SessionListener
{
    const float CheckInterval = 1;
    const int ShortestDelay = 10;

    /// <summary>Seconds; longer than any fight.</summary>
    [Stored] int _stuckFleetDelay = 210;

    /// <summary>Each wait is so much longer than the one before.</summary>
    [Stored] float _stuckFleetBackoff = 2;
    [Stored] int _stuckFleetRetries = 5;

    readonly HashSet<long> _battlingFleets = [];
    CachedService<FleetService> _fleetServiceCache;
    DateTime _nextUnstickTime;
    int _unstickAttempts;
    bool _isSessionActive;
    float _nextCheckCountdown;

    protected override void Listen()
    {
        FleetEvents.PlayerFleetsChangedEvent += OnPlayerFleetsChanged;
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        LifecycleManagerEvents.GameSessionEndedEvent += OnGameSessionEnded;
    }

    protected override void OnUpdate()
    {
        if (!_isSessionActive || (_nextCheckCountdown -= Clock.UnscaledDelta) > 0)
            return;

        _nextCheckCountdown = CheckInterval;
        if (_battlingFleets.Count == 0 || DateTimeUtils.UtcNow <= _nextUnstickTime)
            return;

        _fleetServiceCache.Required.RecoverStuckFleets();
        _unstickAttempts++;
        _nextUnstickTime = DateTimeUtils.UtcNow.AddSeconds(Math.Pow(_stuckFleetBackoff, _unstickAttempts) * _stuckFleetDelay);
        if (_unstickAttempts > _stuckFleetRetries)
            _battlingFleets.Clear();
    }

    void OnGameSessionStarted()
    {
        (_isSessionActive, _nextCheckCountdown) = (true, CheckInterval);
        if (GameSettingsManager.Instance.PlatformConfig?.FeaturesConfig is not { } features)
            return;

        _stuckFleetDelay = Math.Max(ShortestDelay, features.StuckFleetDelay);
        _stuckFleetBackoff = Math.Max(1, features.StuckFleetBackoff);
        _stuckFleetRetries = Math.Max(0, features.StuckFleetRetries);
    }

    void OnGameSessionEnded()
    {
        _isSessionActive = false;
        _battlingFleets.Clear();
    }

    void OnPlayerFleetsChanged(List<FleetPlayerData> fleets)
    {
        foreach (var fleet in fleets)
        {
            if (fleet.CurrentState != FleetState.Battling)
            {
                _battlingFleets.Remove(fleet.ID);
                continue;
            }

            if (_battlingFleets.Count == 0)
                (_nextUnstickTime, _unstickAttempts) = (DateTimeUtils.UtcNow.AddSeconds(_stuckFleetDelay), 0);
            _battlingFleets.Add(fleet.ID);
        }
    }
}
