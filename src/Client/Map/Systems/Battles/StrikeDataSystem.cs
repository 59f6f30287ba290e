using System;
using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Makes a short battle of each strike, and tells when it is over.</summary>
public class StrikeDataSystem : MapDataSystem
{
    [Stored][RuntimePropertyRead] IVisibleLocationDataSet _totalFleetSet = null!;
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _totalBattleDataSet = null!;
    [Stored] StrikeDataSet _totalStrikesDataSet = null!;

    /// <summary>Seconds for which a strike is on show.</summary>
    [Stored] float _strikeDuration = 2;

    readonly List<(FleetMapping Fleets, DateTime Start)> _inProgress = new();
    bool _forceFlush;

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref StrikeEvents.StrikesAddedEvent, OnStrikesAdded);
    }

    public override void Update()
    {
        if (_forceFlush)
        {
            for (var i = _totalStrikesDataSet.Items.Count - 1; i >= 0; i--)
                _totalStrikesDataSet.RemoveAt(i);
            _inProgress.Clear();
            _forceFlush = false;
            return;
        }

        foreach (var strike in _totalStrikesDataSet.AddedItems)
            Begin(strike);

        for (var i = _totalStrikesDataSet.Items.Count - 1; i >= 0; i--)
        {
            var strike = _totalStrikesDataSet.Items[i];
            var at = FindInProgress(strike);
            if (at < 0 || (DateTimeUtils.UtcNow - _inProgress[at].Start).TotalSeconds < _strikeDuration)
                continue;

            _totalStrikesDataSet.RemoveAt(i);
            _inProgress.RemoveAt(at);
            StrikeEvents.TriggerStrikeCompleteEvent(strike);
        }
    }

    public override void LateUpdate() => _totalStrikesDataSet.ClearTracked();

    public override void Destroy()
    {
        _totalStrikesDataSet.Clear();
        _inProgress.Clear();
    }

    protected override void OnViewLeft() => _forceFlush = true;

    void Begin(StrikeData strike)
    {
        if (FindInProgress(strike) >= 0 || Find(strike.TargetFleetId) == null ||
            Find(strike.AttackerFleetId) is not { CurrentState: not (DeployedFleetState.PreBattle or DeployedFleetState.Battling) } attacker)
        {
            _totalStrikesDataSet.Remove(strike);
            return;
        }

        _totalBattleDataSet.Add(new BattleInstanceData(attacker, attacker.GetRelativePosition(NodeDepth.SolarSystem), strike.TargetFleetId, true, strike.TargetDestroyed));
        var fleets = new FleetMapping();
        fleets.SetFleetIds(strike.AttackerFleetId, strike.TargetFleetId);
        _inProgress.Add((fleets, DateTimeUtils.UtcNow));
    }

    int FindInProgress(StrikeData strike) => _inProgress.FindIndex(entry => entry.Fleets.MatchesFleets(strike.AttackerFleetId, strike.TargetFleetId));

    FleetDeployedData? Find(long id)
    {
        foreach (var record in _totalFleetSet.Span)
            if (record.ID == id)
                return record as FleetDeployedData;
        return null;
    }

    void OnStrikesAdded(List<StrikeData> strikes) => strikes.ForEach(strike => _totalStrikesDataSet.Add(strike));
}
