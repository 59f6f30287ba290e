using System;
using System.Collections.Generic;
using System.Globalization;
using Vantro.Log;

namespace Vantro.OrvexServer.Services;

/// <summary>Single fleets that change or leave. While a system loads, pushes wait for its list of fleets.</summary>
public partial class DeploymentService
{
    const string ChangeTarget = "deployed_fleet:change";
    const string DeleteTarget = "deployed_fleet:delete";
    const string RtcUserChannelPrefix = "user:";

    static readonly TimeSpan ClockTolerance = TimeSpan.FromMilliseconds(1);

    /// <summary>What is older by more was written before the server's clock was put back.</summary>
    static readonly TimeSpan LongestOvertaking = TimeSpan.FromMinutes(1);

    static readonly TimeSpan StaleFleetResyncTimeout = TimeSpan.FromSeconds(30);
    const int StaleFleetCountThreshold = 3;

    readonly Queue<RealtimeDataPayload> _queuedRealtimePayloads = new();
    readonly Queue<DateTime> _staleFleetDeleteEventTimes = new();
    readonly InOrder _pushes = new();
    readonly Dictionary<long, DateTime> _deletionTimes = new();

    /// <summary>Drops a fleet that turned out to be gone. True when that happens so often that everything is fetched again.</summary>
    public bool RequestDeleteStaleFleet(FleetDeployedData? staleFleet)
    {
        if (staleFleet == null)
            return false;

        RemoveFleet(staleFleet.IsLocalPlayer ? OwnFleets : OtherFleets, staleFleet.ID, FleetRemovalReason.None);
        var now = DateTimeUtils.UtcNow;
        _staleFleetDeleteEventTimes.Enqueue(now);
        while (now - _staleFleetDeleteEventTimes.Peek() > StaleFleetResyncTimeout)
            _staleFleetDeleteEventTimes.Dequeue();
        if (_staleFleetDeleteEventTimes.Count < StaleFleetCountThreshold)
            return false;

        _staleFleetDeleteEventTimes.Clear();
        DeploymentEvents.TriggerStateFleetDataDetected();
        return true;
    }

    void ListenToPushes()
    {
        if (Services.GetService<RealtimeService>() is not { } realtime)
            return;
        realtime.RegisterDataByTargetListener(ChangeTarget, HandleDeployedFleetChange);
        realtime.RegisterDataByTargetListener(DeleteTarget, HandleDeployedFleetDelete);
    }

    void HandleDeployedFleetChange(RealtimeDataPayload payload) => Handle(payload, "DeployedFleetChange", ApplyChange);

    void HandleDeployedFleetDelete(RealtimeDataPayload payload) => Handle(payload, "DeployedFleetDelete", ApplyDeletion);

    void Handle(RealtimeDataPayload payload, string name, Action<RealtimeDataPayload> apply)
    {
        if (string.IsNullOrEmpty(payload?.Data))
            return;
        if (SystemService.IsLoadingSystemData)
        {
            _queuedRealtimePayloads.Enqueue(payload);
            return;
        }

        // Told to whoever looks after the servers; the push counts all the same.
        if (payload.Timestamp - GameService.LastSyncServerTime < -ClockTolerance)
            PlatformEvents.TriggerPlatformLogEvent(LogLevel.Warning, "[DEPLOYMENT SERVICE] {0} - RTC message timestamp ({1}) is earlier than most recent sync({2})!",
                name, payload.Timestamp, GameService.LastSyncServerTime);
        apply(payload);
    }

    void ApplyHeldBackPushes()
    {
        while (_queuedRealtimePayloads.TryDequeue(out var payload))
        {
            switch (payload.Target)
            {
                case ChangeTarget:
                    ApplyChange(payload);
                    break;
                case DeleteTarget:
                    ApplyDeletion(payload);
                    break;
                default:
                    Debug.LogErrorFormat("[DEPLOYMENT SERVICE] DeployedFleetsUpdate - unknown realtime payload target {0}", payload.Target);
                    break;
            }
        }
    }

    /// <summary>Only the player's own channel tells all about the player's fleets.</summary>
    void ApplyChange(RealtimeDataPayload payload)
    {
        bool isPrivate = payload.ChannelId?.StartsWith(RtcUserChannelPrefix, StringComparison.Ordinal) == true;
        var turn = _pushes.Join<DeployedFleetJSON?>(fleet =>
        {
            if (fleet == null)
                return;
            if (!FleetService.IsPlayerFleet(fleet.FleetId))
                Merge(OtherFleets, fleet);
            else if (isPrivate)
                Merge(OwnFleets, fleet);
        });
        JsonParser.Parse(payload.Data, turn);
    }

    void ApplyDeletion(RealtimeDataPayload payload)
    {
        var turn = _pushes.Join<DeployedFleetDeleteJSON?>(deletion =>
        {
            if (deletion == null || IsOvertaken(payload.Timestamp, LastWordOf(deletion.FleetId)))
                return;
            _deletionTimes[deletion.FleetId] = payload.Timestamp;
            Delete(deletion.FleetId, deletion.CauseOfDestruction);
        });
        if (long.TryParse(payload.Data, NumberStyles.Integer, CultureInfo.InvariantCulture, out long fleetId))
            turn(new DeployedFleetDeleteJSON { FleetId = fleetId, CauseOfDestruction = DamageSources.NotSet });
        else
            JsonParser.Parse(payload.Data, turn);
    }

    /// <summary>A push may overtake a list that was written before it, and the other way round. The later word counts.</summary>
    static bool IsOvertaken(DateTime written, DateTime lastWord) => lastWord - written is var lead && lead > ClockTolerance && lead < LongestOvertaking;

    DateTime LastWordOf(long fleetId) =>
        TryGetDeployedFleet(fleetId, out var fleet) ? fleet.DeployedFleet.LastUpdateDateTime : _deletionTimes.GetValueOrDefault(fleetId);

    void Delete(long fleetId, DamageSources cause)
    {
        if (!FleetService.IsPlayerFleet(fleetId) && IsKnownFleet(fleetId))
            RemoveFleet(OtherFleets, fleetId, ReasonOf(fleetId, cause));
    }
}
