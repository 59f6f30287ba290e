using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>A fight against waves of hostiles, with the time until it begins.</summary>
public partial class WaveDefenseChallenge
{
    /// <summary>Null until the server has said when the waves begin. The first word on that holds.</summary>
    public TimerDataContext TimerDataContext;

    public WaveDefenseChallenge(WaveDefenseChallengeJSON waveDefenseChallengeJson) : this()
    {
        SystemId = waveDefenseChallengeJson.SystemId;
        ChallengeId = waveDefenseChallengeJson.ChallengeId;
        CurrentWave = waveDefenseChallengeJson.CurrentWave;
        Status = (int)waveDefenseChallengeJson.Status;
        CentralEntityHp = waveDefenseChallengeJson.CentralEntityHp;
        StartTime = waveDefenseChallengeJson.StartTime;
        Leader = waveDefenseChallengeJson.Leader ?? "";
        foreach (var (userId, fleetIds) in waveDefenseChallengeJson.PlayerFleetMap ?? new Dictionary<string, List<long>>())
            PlayerFleetsMap.Add(userId, new PlayerFleetList { FleetList = { fleetIds ?? [] } });
        SetTimerDataContext();
    }

    public WaveDefenseOnGoingPhase WaveOngoingPhase { get; private set; }

    public void SetOnGoingWavePhase(WaveDefenseOnGoingPhase phase) => WaveOngoingPhase = phase;

    void SetTimerDataContext()
    {
        if (StartTime != null)
            TimerDataContext ??= new TimerDataContext(StartTime.ToDateTime());
    }

    partial void OnMergeFrom(WaveDefenseChallenge other) => SetTimerDataContext();
}
