/*
 * Compares the fleets on the map with the models their selectors hold, and passes each fleet on to
 * a second set once its model is there. The cache remembers who has been passed on, so that a
 * fleet is added only once.
 */
using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>The fleets that have got the real models of their ships.</summary>
public class SystemViewMeshLoadBufferSystem : RuntimeSystem
{
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _fleetEntitySet = null!;
    [Stored][RuntimePropertyWrite] NavigationAbstractEntityRuntimeSet _meshLoadedFleetEntitySet = null!;

    readonly HashSet<NavigationAbstractEntity> _cache = new();

    public override void Initialize() => _cache.Clear();

    public override void Update()
    {
        foreach (var entity in _fleetEntitySet.RemovedItems)
            if (_cache.Remove(entity))
                _meshLoadedFleetEntitySet.Remove(entity);

        // Equal counts mean that nobody waits for a model. The leavers must be out by now: one
        // gone and one come would balance, and the newcomer would be missed.
        if (_cache.Count == _fleetEntitySet.Items.Count)
            return;

        foreach (var entity in _fleetEntitySet.Span)
            if (entity is NavigationFleetEntity { MeshSelector: { LoadedObject: { } ship } } && ship != null && _cache.Add(entity))
                _meshLoadedFleetEntitySet.Add(entity);
    }

    public override void LateUpdate() => _meshLoadedFleetEntitySet.ClearTracked();

    public override void Destroy()
    {
        _cache.Clear();
        _meshLoadedFleetEntitySet.Clear();
    }
}
