using System.Collections.Generic;
using Vantro.Client.Core.Collections;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.Core.Systems;

/// <summary>The records of those entities that the camera sees, in their order, so that only these have labels.</summary>
public class SeenRecordsSystem : RuntimeSystem
{
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _entityVisibleSet;
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _seenDataSet;

    /// <summary>An entity that has gone has no record any more.</summary>
    readonly Dictionary<NavigationAbstractEntity, IVisibleLocationData> _records = new();

    public override void Update()
    {
        foreach (var entity in _entityVisibleSet.AddedItems)
        {
            if (entity.Record is not { } record)
                continue;

            _records[entity] = record;
            _seenDataSet.Add(record);
        }

        foreach (var entity in _entityVisibleSet.RemovedItems)
            if (_records.Remove(entity, out var record))
                _seenDataSet.Remove(record);
    }

    public override void LateUpdate() => _seenDataSet.ClearTracked();

    public override void Destroy()
    {
        _records.Clear();
        _seenDataSet.Clear();
    }
}
