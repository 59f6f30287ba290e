using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>The player's fleets that wait at stars, one record for each star. Home has a sign of its own.</summary>
public class StackedFleetDataSystem : ChangingDataSystem
{
    bool _isOnView;
    bool _isStale;

    public override int Priority => 0;

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref FleetEvents.PlayerFleetsChangedEvent, OnPlayerFleetsChanged);
    }

    public override void Update()
    {
        if (!_isStale)
            return;

        _isStale = false;
        var stacks = _isOnView ? Collect() : [];
        for (var i = _dataTotalSet.Items.Count - 1; i >= 0; i--)
        {
            var shown = (StackedFleetData)_dataTotalSet.Items[i];
            if (stacks.Find(stack => stack.ID == shown.ID) is not { } now)
            {
                _dataTotalSet.RemoveAt(i);
                continue;
            }

            // Labels take another record of the same star for the same.
            shown.FleetIds.Clear();
            shown.FleetIds.AddRange(now.FleetIds);
            _dataUpdatedSet.Add(shown);
            stacks.Remove(now);
        }

        foreach (var stack in stacks)
            _dataTotalSet.Add(stack);
    }

    public override void Destroy()
    {
        base.Destroy();
        (_isOnView, _isStale) = (false, false);
    }

    protected override void OnViewLeft() => (_isOnView, _isStale) = (false, true);

    protected override void OnViewShown(NodeAddress address) => (_isOnView, _isStale) = (address.NodeDepth == NodeDepth.Galaxy, true);

    static List<StackedFleetData> Collect()
    {
        var stacks = new List<StackedFleetData>();
        var waiting = LocalPlayer.Fleets?.FindAll(Waits) ?? [];
        foreach (var fleet in waiting)
        {
            if (stacks.Exists(stack => stack.ContainsFleet(fleet.ID)))
                continue;

            var stack = new StackedFleetData(fleet);
            stack.CheckOtherFleets(waiting);
            stacks.Add(stack);
        }

        return stacks;
    }

    static bool Waits(FleetPlayerData fleet) => fleet.HasShip && fleet.Address is { } address && GameWorldManager.Instance.TryGetGalaxyNode(address.System, out var star) &&
        !star.Home && !StackedFleetData.IsWarping(fleet) && FleetsManager.IsFleetVisibleInGalaxySystem(fleet, address.System);

    void OnPlayerFleetsChanged(List<FleetPlayerData> fleets) => _isStale = true;
}
