using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core.Systems;

/// <summary>The battles of the player fleets that the map shows. Two that fight each other have one.</summary>
public class BattleDataSystem : MapDataSystem
{
    [Stored][RuntimePropertyRead] IVisibleLocationDataSet _updatedFleetSet = null!;
    [Stored][RuntimePropertyRead] IVisibleLocationDataSet _totalFleetSet = null!;
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _totalBattleDataSet = null!;

    readonly List<FleetMapping> _inprogressBattles = new();
    bool _forceFlush;
    bool _checkAll;

    /// <summary>The next news of fleets are those of the system that was just entered.</summary>
    bool _changingView;

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref DeploymentEvents.OnFleetsUpdatedEvent, OnFleetsUpdated);
        Hear(ref StrikeEvents.StrikeCompleteEvent, OnStrikeComplete);
    }

    public override void Update()
    {
        if (_forceFlush)
        {
            _forceFlush = false;
            _totalBattleDataSet.RemoveAll();
            RemoveAllInProgressBattles();
            return;
        }

        foreach (var record in (_checkAll ? _totalFleetSet : _updatedFleetSet).Span)
            Examine((FleetDeployedData)record);

        foreach (var record in _totalFleetSet.RemovedItems)
        {
            var fleet = (FleetDeployedData)record;
            End(fleet.ID, OpponentOf(fleet) ?? 0, strikesToo: true);
        }

        _checkAll = false;
    }

    public override void LateUpdate() => _totalBattleDataSet.ClearTracked();

    public override void Destroy()
    {
        _totalBattleDataSet.Clear();
        RemoveAllInProgressBattles();
        (_forceFlush, _checkAll, _changingView) = (false, false, false);
    }

    protected override void OnViewLeft() => _forceFlush = true;

    protected override void OnViewShown(NodeAddress address) => _changingView = true;

    static long? OpponentOf(FleetDeployedData fleet) => fleet.DeployedFleet?.ClientBattleOpponentFleetId;

    void Examine(FleetDeployedData fleet)
    {
        if (fleet.FleetType != DeployedFleetType.Player)
            return;

        // The armada of this fleet still gathers.
        if (fleet is { CurrentState: DeployedFleetState.PreBattle, ActiveArmadaAttack.State: ArmadaAttackState.PreBattle })
            return;

        var opponent = OpponentOf(fleet) ?? 0;
        if (fleet.CurrentState is not (DeployedFleetState.Battling or DeployedFleetState.PreBattle))
        {
            End(fleet.ID, opponent, strikesToo: false);
            return;
        }

        if (IsBattleAlreadyInProgress(fleet.ID, opponent) || !OpponentDataExists(fleet))
            return;

        _totalBattleDataSet.Add(new BattleInstanceData(fleet, fleet.GetRelativePosition(NodeDepth.SolarSystem)));
        var mapping = new FleetMapping();
        mapping.SetFleetIds(fleet.ID, opponent);
        _inprogressBattles.Add(mapping);
    }

    void End(long a, long b, bool strikesToo)
    {
        if (!TryGetTrackedBattle(a, b, out var battle) || battle.IsStrike && !strikesToo)
            return;

        _totalBattleDataSet.Remove(battle);
        RemoveInProgressBattle(a, b);
    }

    bool IsBattleAlreadyInProgress(long a, long b) => _inprogressBattles.Exists(battle => battle.MatchesFleets(a, b));

    void RemoveInProgressBattle(long a, long b)
    {
        var at = _inprogressBattles.FindIndex(battle => battle.MatchesFleets(a, b));
        if (at >= 0)
            _inprogressBattles.RemoveAt(at);
    }

    void RemoveAllInProgressBattles() => _inprogressBattles.Clear();

    bool TryGetTrackedBattle(long a, long b, [NotNullWhen(true)] out BattleInstanceData? battle)
    {
        foreach (var record in _totalBattleDataSet.Span)
        {
            battle = (BattleInstanceData)record;
            if (Fights(battle, a) && (b == 0 || Fights(battle, b)))
                return true;
        }

        battle = null;
        return false;

        static bool Fights(BattleInstanceData battle, long id) => id == battle.AttackerId || id == battle.DefenderId;
    }

    bool OpponentDataExists(FleetDeployedData fleet)
    {
        if (OpponentOf(fleet) is not { } opponent)
            return true;

        foreach (var other in _totalFleetSet.Span)
            if (other.ID == opponent)
                return true;
        return false;
    }

    void OnFleetsUpdated(List<FleetDeployedData> fleets)
    {
        if (_changingView)
            (_checkAll, _changingView) = (true, false);
    }

    void OnStrikeComplete(StrikeData strike)
    {
        if (strike != null)
            End(strike.AttackerFleetId, strike.TargetFleetId, strikesToo: true);
    }
}
