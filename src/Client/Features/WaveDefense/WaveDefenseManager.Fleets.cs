using System.Collections.Generic;
using System.Linq;
namespace Vantro.Orvex.WaveDefense;

/// <summary>Who defends, and whether a wave is there.</summary>
public partial class WaveDefenseManager
{
    static readonly LocaleTextContext NotNow = new("order_not_now", "hud");
    static readonly LocaleTextContext Disrupted = new("fleet_orders_error_16", "shared_common");

    readonly List<FleetDeployedData> _allPlayersFleets = [];
    readonly HashSet<FleetDeployedData> _allEnemyFleets = [];
    int _previousEnemyCount;

    /// <summary>The defense whose waves are counted.</summary>
    long _countedSystem = NoSystem;

    /// <summary>Hostiles have brought down what the players defend, or are about to.</summary>
    public bool IsCentralEntityLost => GetCurrentWaveDefense()?.OngoingChallenge is { } challenge ? challenge.CentralEntityHp <= 1 : GetLastWaveDefenseEndData() is { IsNew: true, IsVictory: false };

    /// <summary>Whether a fleet has got through to what the players defend. Nobody can stop it any more.</summary>
    public bool IsBattlingCentralEntity(FleetDeployedData fleet) => _combat != null && _combat.IsFleetInCombat(fleet);

    public bool IsFleetInWaveDefense(FleetDeployedData? fleet) => fleet?.Address is { } address && _gameWorldService.Required.IsWaveDefenseSystem(address.System);

    public int GetLocalPlayerFleetsCount() => LocalPlayer.Fleets?.Count(static fleet => fleet.IsInWaveDefense) ?? 0;

    /// <summary>Whether the player could send one more fleet to those who defend with them.</summary>
    public bool CanSendAnotherFleet() => GetCurrentWaveDefense()?.ChallengeSpec is { } spec && GetLocalPlayerFleetsCount() < spec.FleetsPerPlayer
        && LocalPlayer.Fleets.Exists(static fleet => fleet is { IsDeployed: false, CanLaunch: true });

    /// <summary>A fleet's button for the way home tells why it is off: perhaps because of the waves, or of a disrupted drive.</summary>
    public void ExplainRecall(GenericButtonWidget recall, FleetPlayerData fleet)
    {
        if (fleet.IsHeldByWaves)
            recall.SetOffReason(_localeSettings.InWaveDefenseButtonTooltipTitle, _localeSettings.InWaveDefenseButtonTooltipDetails);
        else
            recall.SetOffReason(fleet.IsHeldAbroad ? Disrupted : NotNow);
    }

    /// <summary>Lists those who defend. The list is filled anew with the next call.</summary>
    public List<FleetDeployedData> GetAllPlayersFleets()
    {
        _allPlayersFleets.Clear();
        _allPlayersFleets.AddRange(Deployments.GetDeployedFleets(DeployedFleetScope.All).Where(fleet => fleet.User?.IsPlayer == true && IsFleetInWaveDefense(fleet)));
        return _allPlayersFleets;
    }

    /// <summary>Who still has a ship there.</summary>
    public int GetPlayerCountAliveInWaveDefense() =>
        GetCurrentWaveDefense()?.OngoingChallenge?.PlayerFleetsMap.Values.Count(static fleets => fleets.FleetList.Any(static id => Deployments.GetDeployedFleet(id) is { IsDestroyed: false })) ?? 0;

    public bool IsWaveDefenseLeader(FleetDeployedData fleet) => GetCurrentWaveDefense()?.OngoingChallenge is { } challenge && IsFleetInWaveDefense(fleet) && fleet.User?.UserId == challenge.Leader;

    void CountEnemies()
    {
        DeploymentEvents.OnFleetsAddedEvent += OnFleetsChanged;
        DeploymentEvents.OnFleetsUpdatedEvent += OnFleetsChanged;
        DeploymentEvents.OnFleetsDisposedEvent += OnFleetsChanged;
    }

    void StopCountingEnemies()
    {
        DeploymentEvents.OnFleetsAddedEvent -= OnFleetsChanged;
        DeploymentEvents.OnFleetsUpdatedEvent -= OnFleetsChanged;
        DeploymentEvents.OnFleetsDisposedEvent -= OnFleetsChanged;
    }

    void ForgetEnemies()
    {
        _previousEnemyCount = 0;
        _allEnemyFleets.Clear();
        _countedSystem = NoSystem;
    }

    /// <summary>Each change of a defense says that it has started. Only a new one begins to count anew, or the end of a wave could be missed.</summary>
    void ForgetEnemiesOfOthers()
    {
        if (_countedSystem == GetCurrentWaveDefenseSystemId())
            return;
        ForgetEnemies();
        _countedSystem = GetCurrentWaveDefenseSystemId();
    }

    void OnFleetsChanged(List<FleetDeployedData> fleets)
    {
        if (GetCurrentWaveDefense() is not { Status: WaveDefenseStatus.OnGoing } data)
            return;

        _allEnemyFleets.Clear();
        _allEnemyFleets.UnionWith(Deployments.GetDeployedFleets(DeployedFleetScope.All).Where(static fleet => fleet.User?.IsMarauder == true));
        if (_allEnemyFleets.Count > 0 && _previousEnemyCount == 0)
            data.SetOnGoingWavePhase(WaveDefenseOnGoingPhase.Incoming);
        else if (_allEnemyFleets.Count == 0 && _previousEnemyCount > 0)
            data.SetOnGoingWavePhase(WaveDefenseOnGoingPhase.Complete);
        _previousEnemyCount = _allEnemyFleets.Count;
    }
}
