using System.Linq;
using Google.Protobuf.Collections;

namespace Vantro.OrvexServer.Models;

/// <summary>A star that players defend together against waves of hostiles: what awaits them there, and how far they are.</summary>
public class WaveDefenseData
{
    public WaveDefenseData(GalaxyNode node, WaveDefenseSystem record) =>
        (GalaxyNode, SystemId, ChallengeId, Status) = (node, record.SystemId, record.ChallengeId, (WaveDefenseStatus)record.Status);

    public WaveDefenseData(GalaxyNode node, WaveDefenseJSON record) => (GalaxyNode, SystemId, ChallengeId, Status) = (node, record.SystemId, record.ChallengeId, record.Status);

    public HubEvent StatusUpdatedEvent;

    public long Id => SystemId;
    public long SystemId { get; private set; }
    public long ChallengeId { get; private set; }
    public WaveDefenseStatus Status { get; private set; }
    public GalaxyNode GalaxyNode { get; }

    /// <summary>Null until the server has told about all challenges, like the rest of what doesn't change.</summary>
    public ChallengeSpec? ChallengeSpec { get; private set; }
    public WavesSpec? WavesSpec { get; private set; }
    public WaveRewardSpec? WaveRewardSpec { get; private set; }

    /// <summary>The lowest level of the hostiles in all waves.</summary>
    public int MinLevel { get; private set; }
    public int MaxLevel { get; private set; }

    /// <summary>What it costs to begin or to join; null for nothing.</summary>
    public ResourceCostData? ResourceCostData { get; private set; }

    /// <summary>Null while nobody gathers there, and while the player doesn't look at it.</summary>
    public WaveDefenseChallenge? OngoingChallenge { get; private set; }

    public bool IsSelf(string playerId) => OngoingChallenge?.PlayerFleetsMap.ContainsKey(playerId) == true;

    public void MergeFrom(WaveDefenseData other)
    {
        (SystemId, ChallengeId) = (other.SystemId, other.ChallengeId);
        SetStatus(other.Status);
    }

    public void SetStatus(WaveDefenseStatus status)
    {
        if (Status == status)
            return;
        Status = status;
        TriggerStatusUpdatedEvent();
    }

    public void TriggerStatusUpdatedEvent() => StatusUpdatedEvent.Raise();

    public void UpdateWaveDefenseChallenge(WaveDefenseChallenge? challenge)
    {
        OngoingChallenge = challenge;
        if (challenge != null)
            SetStatus((WaveDefenseStatus)challenge.Status);
    }

    public void SetCostData(ResourceCostData? cost) => ResourceCostData = cost;

    public void SetChallengeSpec(ChallengeSpec spec) => ChallengeSpec = spec;

    public void SetWaveRewardSpec(WaveRewardSpec spec) => WaveRewardSpec = spec;

    public void SetWavesSpec(WavesSpec spec)
    {
        WavesSpec = spec;
        SetLevelsForWaveDefense();
    }

    public void SetLevelsForWaveDefense()
    {
        var levels = (WavesSpec?.Waves ?? new MapField<long, Wave>()).Values.SelectMany(static wave => wave.HostileFleets).Select(static hostile => hostile.Level).DefaultIfEmpty(0).ToList();
        (MinLevel, MaxLevel) = (levels.Min(), levels.Max());
    }

    public void SetOnGoingWavePhase(WaveDefenseOnGoingPhase phase)
    {
        if (OngoingChallenge == null || OngoingChallenge.WaveOngoingPhase == phase)
            return;
        OngoingChallenge.SetOnGoingWavePhase(phase);
        WaveDefenseEvents.TriggerWaveOngoingPhaseUpdated();
    }

    /// <summary>Counts down to the first wave.</summary>
    public void Tick()
    {
        if (Status == WaveDefenseStatus.FormingParty && OngoingChallenge?.TimerDataContext is { } timer && timer.Tick(0))
            timer.DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
