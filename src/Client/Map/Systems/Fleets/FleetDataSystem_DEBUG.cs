#nullable disable
using System.Collections.Generic;
using Vantro.Client.Core.Collections;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.Core.Systems;

/// <summary>Shows the fleets that developers put among those of the server.</summary>
public class FleetDataSystem_DEBUG : RuntimeSystem
{
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _dataTotalSet;
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _dataUpdatedSet;

    readonly HashSet<IVisibleLocationData> _added = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _removed = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _updated = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _totalHashSet = SameLocation.NewSet();
    readonly List<IVisibleLocationData> _invalid = new();

    public static FleetDataSystem_DEBUG Instance { get; private set; }

    public override int Priority => 0;

    public override void Initialize() => Instance = this;

    public override void Update()
    {
        if (_added.Count == 0 && _removed.Count == 0 && _updated.Count == 0)
            return;

        _added.ExceptWith(_totalHashSet);
        Keep(_updated);
        Keep(_removed);

        foreach (var record in _added)
        {
            _dataTotalSet.Add(record);
            _totalHashSet.Add(record);
            _dataUpdatedSet.Add(record);
        }

        foreach (var record in _removed)
        {
            _dataTotalSet.Remove(record);
            _totalHashSet.Remove(record);
        }

        foreach (var record in _updated)
            _dataUpdatedSet.Add(record);

        _added.Clear();
        _removed.Clear();
        _updated.Clear();
    }

    public override void LateUpdate()
    {
        _dataTotalSet.ClearTracked();
        _dataUpdatedSet.Clear();
    }

    public override void Destroy()
    {
        _dataTotalSet.Clear();
        _dataUpdatedSet.Clear();
        _added.Clear();
        _removed.Clear();
        _updated.Clear();
        _totalHashSet.Clear();
        if (Instance == this)
            Instance = null;
    }

    /// <summary>Those that are shown already change.</summary>
    public void AddFleets(List<FleetDeployedData> fleets)
    {
        foreach (var fleet in fleets)
            (_totalHashSet.Contains(fleet) ? _updated : _added).Add(fleet);
    }

    public void RemoveFleets(List<FleetDeployedData> fleets)
    {
        foreach (var fleet in fleets)
        {
            _updated.Remove(fleet);
            if (!_added.Remove(fleet))
                _removed.Add(fleet);
        }
    }

    /// <summary>Drops what isn't shown.</summary>
    void Keep(HashSet<IVisibleLocationData> records)
    {
        foreach (var record in records)
            if (!_totalHashSet.Contains(record))
                _invalid.Add(record);
        records.ExceptWith(_invalid);
        _invalid.Clear();
    }
}
