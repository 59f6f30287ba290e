using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>The player's fleets that travel between systems, for the map of the galaxy.</summary>
public class GalaxyFleetDataSystem : ChangingDataSystem
{
    readonly HashSet<IVisibleLocationData> _updated = SameLocation.NewSet();
    bool _triggerClear;

    public override int Priority => 0;

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref FleetEvents.PlayerFleetsChangedEvent, PlayerFleetsChangedEventHandler);
    }

    public override void Update()
    {
        if (_triggerClear)
        {
            _triggerClear = false;
            _dataTotalSet.RemoveAll();
            return;
        }

        foreach (var record in _updated)
        {
            var fleet = (FleetPlayerData)record;
            if (!IsShown(fleet))
                continue;

            if (!IsInSet(fleet))
                _dataTotalSet.Add(fleet);
            _dataUpdatedSet.Add(fleet);
        }

        _updated.Clear();
        for (var i = _dataTotalSet.Items.Count - 1; i >= 0; i--)
            if (!IsShown((FleetPlayerData)_dataTotalSet.Items[i]))
                _dataTotalSet.RemoveAt(i);
    }

    public override void Destroy()
    {
        base.Destroy();
        _updated.Clear();
        _triggerClear = false;
    }

    protected override void OnViewLeft() => _triggerClear = true;

    protected override void OnViewShown(NodeAddress address)
    {
        if (address.NodeDepth != NodeDepth.Galaxy)
            return;

        foreach (var fleet in MapServices.Fleets?.GetAllPlayerFleets() ?? [])
            _updated.Add(fleet);
    }

    static bool IsShown(FleetPlayerData fleet) => fleet.IsDeployed && IsFleetVisibleInGalaxyCourse(fleet);

    static bool IsFleetVisibleInGalaxyCourse(ICourseTarget fleet) =>
        fleet != null &&
        DeploymentManager.Instance.GetDeployedFleet(fleet.ID) != null &&
        fleet.ActiveCourse is { Type: not (CourseType.Cancelled or CourseType.Invalid), IsInGalaxyCourseSection: true } &&
        MapView.IsAt(NodeDepth.Galaxy);

    bool IsInSet(FleetPlayerData fleet)
    {
        foreach (var shown in _dataTotalSet.Span)
            if (shown.ID == fleet.ID)
                return true;
        return false;
    }

    void PlayerFleetsChangedEventHandler(List<FleetPlayerData> fleets)
    {
        foreach (var fleet in fleets)
            _updated.Add(fleet);
    }
}
