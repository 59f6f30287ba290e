using System;
using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Puts fleets on the map. News only gather here; the shown ones change once a frame.</summary>
public abstract class ShownFleetsSystem : ChangingDataSystem
{
    protected readonly HashSet<IVisibleLocationData> _added = SameLocation.NewSet();
    protected readonly HashSet<IVisibleLocationData> _removed = SameLocation.NewSet();
    protected readonly HashSet<IVisibleLocationData> _updated = SameLocation.NewSet();

    /// <summary>Equal to the total set, for quick answers.</summary>
    protected readonly HashSet<IVisibleLocationData> _totalHashSet = SameLocation.NewSet();
    readonly List<IVisibleLocationData> _invalid = new();

    public override int Priority => 0;

    protected bool HasNews => _added.Count > 0 || _removed.Count > 0 || _updated.Count > 0;

    public override void Destroy()
    {
        base.Destroy();
        _added.Clear();
        _removed.Clear();
        _updated.Clear();
        _totalHashSet.Clear();
    }

    /// <summary>What isn't shown neither goes nor changes.</summary>
    protected void DropUnknown()
    {
        Drop(_updated, record => !_totalHashSet.Contains(record));
        Drop(_removed, record => !_totalHashSet.Contains(record));
    }

    protected void Show(IVisibleLocationData record)
    {
        _dataTotalSet.Add(record);
        _totalHashSet.Add(record);
    }

    protected void RemoveAndUpdate()
    {
        foreach (var record in _removed)
        {
            _dataTotalSet.Remove(record);
            _totalHashSet.Remove(record);
            _updated.Remove(record);
        }

        foreach (var record in _updated)
            _dataUpdatedSet.Add(record);

        _removed.Clear();
        _updated.Clear();
    }

    protected void Drop(HashSet<IVisibleLocationData> records, Predicate<IVisibleLocationData> isInvalid)
    {
        foreach (var record in records)
            if (isInvalid(record))
                _invalid.Add(record);
        foreach (var record in _invalid)
            records.Remove(record);
        _invalid.Clear();
    }
}
