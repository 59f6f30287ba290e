using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Tells each star of the galaxy, and its label, which of the player's fleets are there.</summary>
public class StarFleetCountSystem : RuntimeSystem
{
    [Stored][RuntimePropertyRead] IVisibleLocationDataSet _dataTotalSet = null!;
    [Stored][RuntimePropertyRead] IVisibleLocationDataSet _dataUpdatedSet = null!;
    [Stored] EntitySystem _entitySystem = null!;
    [Stored] UIEntitySystem _widgetSystem = null!;

    /// <summary>The stars that are shown, by their systems' ids.</summary>
    readonly Dictionary<long, IVisibleLocationData> _cache = new();

    /// <summary>Systems with fleets, which may lose them.</summary>
    readonly List<IVisibleLocationData> _activeData = new();

    public override void Initialize()
    {
        Hear(ref FleetEvents.PlayerFleetsChangedEvent, OnPlayerFleetsChanged);
        Hear(ref NavigationCameraEvents.DidChangeViewEvent, DidChangeView);
    }

    public override void Update()
    {
        foreach (var star in _dataTotalSet.AddedItems)
        {
            _cache[star.Address.System] = star;
            Refresh(star);
        }

        foreach (var star in _dataTotalSet.RemovedItems)
            _cache.Remove(star.Address.System);
        foreach (var star in _dataUpdatedSet.Span)
            Refresh(star);
    }

    public override void Destroy()
    {
        _activeData.Clear();
        _cache.Clear();
    }

    void Refresh(IVisibleLocationData star)
    {
        var system = star.Address.System;
        if (!_cache.ContainsKey(system))
            return;

        var fleets = FleetsManager.Instance.GetFleetsForSystem(system);
        if (_entitySystem.GetEntity(star) is NavigationStarEntity entity)
        {
            entity.InjectedFleets = fleets;
            var place = _activeData.FindIndex(active => active.ID == star.ID);
            if (fleets.Count > 0 && place < 0)
                _activeData.Add(star);
            else if (fleets.Count == 0 && place >= 0)
                _activeData.RemoveAt(place);
            entity.UpdatePlayerFleetsIcon();
        }

        if (_widgetSystem.GetWidget(star) is not IPlayerFleetNames names)
            return;

        // The entity empties its own list when it goes.
        names.InjectedFleets = [.. fleets];
        names.UpdatePlayerFleetNames();
    }

    void OnPlayerFleetsChanged(List<FleetPlayerData> fleets)
    {
        if (MapView.Address?.NodeDepth != NodeDepth.Galaxy)
            return;

        foreach (var fleet in fleets)
            if (fleet.Address?.NodeDepth == NodeDepth.SolarSystem && _cache.TryGetValue(fleet.Address.System, out var star))
                Refresh(star);
        RefreshActive();
    }

    void DidChangeView(NodeAddress address)
    {
        if (address.NodeDepth == NodeDepth.Galaxy)
            RefreshActive();
    }

    void RefreshActive()
    {
        for (var i = _activeData.Count - 1; i >= 0; i--)
            Refresh(_activeData[i]);
    }
}
