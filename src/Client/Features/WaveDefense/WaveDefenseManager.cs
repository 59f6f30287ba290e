#nullable disable
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.Orvex.Navigation.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.WaveDefense;

/// <summary>Leads the player through a wave defense.</summary>
[NotBuilt]
public class WaveDefenseManager : MonoSingleton<WaveDefenseManager>
{
    public bool IsFeatureDisabled => true;

    public WaveDefenseData GetCurrentWaveDefense() => null;
    public long GetCurrentWaveDefenseSystemId() => -1;
    public long GetFirstValidWaveDefenseSystemId() => -1;
    public WaveDefenseEndData GetLastWaveDefenseEndData() => null;
    public bool IsActiveSystemWaveDefense() => false;

    /// <summary>Where the player's wave defense is; null without one.</summary>
    public SystemLocationContext GetWaveDefenseSystemLocationContext() => null;

    public WaveDefenseInaccessibleReason IsInWaveDefenseSystemAndCanJoin() => WaveDefenseInaccessibleReason.NotWaveDefenseOrInvalid;
    public LocaleTextContext GetInaccessibleLocaleTextForReason(WaveDefenseInaccessibleReason reason) => null;
    public bool IsFleetInWaveDefense(FleetDeployedData fleet) => false;
    public int GetLocalPlayerFleetsCount() => 0;
    public List<FleetDeployedData> GetAllPlayersFleets() => [];
    public int GetPlayerCountAliveInWaveDefense() => 0;
    public bool IsWaveDefenseLeader(FleetDeployedData fleet) => false;

    public bool TryGetWaveDefenseData(long systemId, out WaveDefenseData waveDefenseData)
    {
        waveDefenseData = null;
        return false;
    }

    public void CreateOrJoinWaveDefense(long systemId, FleetPlayerData fleet, CallbackContainer<int> callbacks)
    {
    }

    public void StartWaveDefense(CallbackContainer<bool> callbacks)
    {
    }

    public void LeaveWaveDefense(long? fleetId, CallbackContainer<bool> callbacks)
    {
    }

    public void TryViewWaveDefenseSystem()
    {
    }

    public void FetchWaveDefenseChallenge(long systemId, CallbackContainer<bool> callbacks)
    {
    }

    public void TriggerClaim()
    {
    }

    public void ViewHomeSystem()
    {
    }

    public void DisplayFinalRewards()
    {
    }
}
