#nullable disable
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class WaveDefenseService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public WaveDefenseData CurrentWaveDefense => null;
    [NotBuilt] public long CurrentWaveDefenseSystemId => -1;
    [NotBuilt] public WaveDefenseEndData LastWaveDefenseEndData => null;
    [NotBuilt] public bool Initialized => false;
    [NotBuilt] public bool IsFeatureDisabled => false;

    [NotBuilt] public WaveDefenseEndData GetLastWaveDefenseEndData() => null;
    [NotBuilt] public long GetFirstValidWaveDefenseSystemId() => -1;
    [NotBuilt] public ResourceCostData GetCostData(ChallengeSpec challengeSpec) => null;
    [NotBuilt] public bool CanStartWaveDefense() => false;

    [NotBuilt]
    public bool TryGetWaveDefenseData(long waveDefenseId, out WaveDefenseData waveDefenseData)
    {
        waveDefenseData = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetChallengeSpec(long challengeId, out ChallengeSpec challengeSpec)
    {
        challengeSpec = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetWavesSpec(long challengeId, out WavesSpec wavesSpec)
    {
        wavesSpec = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetWaveRewardSpec(long challengeId, out WaveRewardSpec waveRewardSpec)
    {
        waveRewardSpec = null;
        return false;
    }

    [NotBuilt]
    public void SetupInitialData()
    {
    }

    [NotBuilt]
    public void ForceEndWaveDefense()
    {
    }

    [NotBuilt]
    public void ClearLastWaveDefenseEndDataFlag()
    {
    }

    [NotBuilt]
    public void GetWaveDefenseChallenge(long? systemId, CallbackContainer<bool> callbacks)
    {
    }

    [NotBuilt]
    public void CreateOrJoinWaveDefense(long systemId, FleetPlayerData fleetPlayerData, CallbackContainer<int> callbacks)
    {
    }

    [NotBuilt]
    public void LeaveWaveDefense(bool abandoningParty, long? fleetId, CallbackContainer<bool> callbacks)
    {
    }

    [NotBuilt]
    public void StartWaveDefense(CallbackContainer<bool> callbacks)
    {
    }
}
