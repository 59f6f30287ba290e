using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>The fleets of the system on view.</summary>
public class FleetDataSystem : ShownFleetsSystem
{
    /// <summary>Seconds after a change of view in which the server still tells who has long been there.</summary>
    const double FirstNews = 3;

    /// <summary>How many fleets appear in a frame. A crowd takes a moment, but holds nothing up.</summary>
    const int MostNew = 40;

    readonly SystemFleets _fleets;
    readonly List<IVisibleLocationData> _next = new();

    /// <summary>Hostile ones that are gone, but still fight for what the players defend.</summary>
    readonly List<FleetDeployedData> _markedToRemove = new();
    bool _triggerClear;
    double _shownSince;

    public FleetDataSystem() => _fleets = new SystemFleets(OnCome, OnChanged, RemoveFleet);

    public override void Initialize()
    {
        base.Initialize();
        _fleets.Subscribe();
        Hear(ref TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent, OnTakeoverUpdated);
        Hear(ref TerritoryCaptureEvents.TerritoriesRetrievedEvent, OnTerritoriesRetrieved);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, UpdateAll);
        Hear(ref AllianceEvents.AllianceDiplomacyUpdatedEvent, OnDiplomacyUpdated);
    }

    public override void Update()
    {
        if (_triggerClear)
            StartClear();
        else if (_added.Count > 0 && !MapView.IsInSection)
            _added.Clear();

        ReleaseFromWaveDefense();
        if (!HasNews)
            return;

        if (!MapView.IsAt(NodeDepth.SolarSystem))
            _added.Clear();
        Drop(_added, record => !SystemFleets.IsOnView(record.Address) || _totalHashSet.Contains(record));
        DropUnknown();
        ShowNext();
        RemoveAndUpdate();
    }

    public override void Destroy()
    {
        base.Destroy();
        _fleets.Unsubscribe();
        _markedToRemove.Clear();
        _triggerClear = false;
    }

    /// <summary>What comes from now on belongs to the next view.</summary>
    protected override void OnViewLeft()
    {
        _triggerClear = true;
        _added.Clear();
    }

    protected override void OnViewShown(NodeAddress address)
    {
        if (address.NodeDepth != NodeDepth.SolarSystem)
            return;

        _shownSince = Clock.Time;
        foreach (var fleet in SystemFleets.In(address))
        {
            fleet.SkipAnimation = true;
            AddFleet(fleet);
        }
    }

    /// <summary>The player's own before others.</summary>
    void ShowNext()
    {
        if (_added.Count == 0)
            return;

        foreach (var record in _added)
            if (record is FleetDeployedData { IsLocalPlayer: true })
                _next.Add(record);
        foreach (var record in _added)
        {
            if (_next.Count >= MostNew)
                break;
            if (record is not FleetDeployedData { IsLocalPlayer: true })
                _next.Add(record);
        }

        foreach (var record in _next)
        {
            Show(record);
            _added.Remove(record);
        }

        _next.Clear();
    }

    void StartClear()
    {
        _triggerClear = false;
        _updated.Clear();
        _markedToRemove.Clear();
        _removed.Clear();
        _removed.UnionWith(_totalHashSet);
        foreach (var record in _removed)
            ((FleetDeployedData)record).SkipAnimation = true;
    }

    void ReleaseFromWaveDefense()
    {
        var waves = WaveDefenseManager.Instance;
        if (waves.IsActiveSystemWaveDefense())
        {
            foreach (var record in _totalHashSet)
                if (record is FleetDeployedData { FleetType: DeployedFleetType.Marauder } fleet && waves.IsBattlingCentralEntity(fleet) && !_markedToRemove.Contains(fleet))
                    _markedToRemove.Add(fleet);
        }

        for (var i = _markedToRemove.Count - 1; i >= 0; i--)
            if (!waves.IsBattlingCentralEntity(_markedToRemove[i]))
                RemoveNow(_markedToRemove[i]);
    }

    void AddFleet(FleetDeployedData fleet)
    {
        _removed.Remove(fleet);
        _updated.Remove(fleet);
        if (!_totalHashSet.TryGetValue(fleet, out var shown))
            _added.Add(fleet);
        else if (!ReferenceEquals(shown, fleet))
        {
            // The server sent it away and back between two frames, so this is another record of it.
            _totalHashSet.Remove(shown);
            _totalHashSet.Add(fleet);
            _dataTotalSet.Replace(fleet);
            _updated.Add(fleet);
        }
    }

    void RemoveFleet(FleetDeployedData fleet)
    {
        if (!WaveDefenseManager.Instance.IsBattlingCentralEntity(fleet))
            RemoveNow(fleet);
        else if (fleet.FleetType == DeployedFleetType.Marauder && !_markedToRemove.Contains(fleet))
            _markedToRemove.Add(fleet);
    }

    void RemoveNow(FleetDeployedData fleet)
    {
        if (_totalHashSet.Contains(fleet))
        {
            _removed.Add(fleet);
            fleet.SkipAnimation = false;
        }

        _added.Remove(fleet);
        _updated.Remove(fleet);
        _markedToRemove.Remove(fleet);
    }

    void OnCome(FleetDeployedData fleet)
    {
        fleet.SkipAnimation = Clock.Time - _shownSince < FirstNews;
        AddFleet(fleet);
    }

    void OnChanged(FleetDeployedData fleet)
    {
        if (_totalHashSet.Contains(fleet))
            _updated.Add(fleet);
    }

    void OnTakeoverUpdated(TerritoryTakeover takeover)
    {
        if (takeover.TerritoryId == TerritoryCaptureManager.Instance.ActiveSystemTerritoryId)
            RefreshScoring();
    }

    void OnTerritoriesRetrieved() => RefreshScoring();

    /// <summary>Fleets of alliances that fight for this territory show it.</summary>
    void RefreshScoring()
    {
        var territories = TerritoryCaptureManager.Instance;
        var territory = territories.ActiveSystemTerritoryId;
        if (!territories.IsActiveSystemInTerritory || !territories.HaveTerritoryTakeoverData(territory))
            return;

        foreach (var record in _totalHashSet)
            if (record is FleetDeployedData { FleetType: DeployedFleetType.Player, User: { HasAlliance: true } owner } &&
                territories.IsAllianceParticaptingInTakeover(territory, owner.AllianceId))
                _updated.Add(record);
    }

    void UpdateAll() => _updated.UnionWith(_totalHashSet);

    void OnDiplomacyUpdated(List<AllianceProfile> alliances, bool isUserAction) => UpdateAll();
}
