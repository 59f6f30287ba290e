using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>The players' stations in the system on view.</summary>
public class StarbaseDataSystem : ChangingDataSystem
{
    readonly HashSet<IVisibleLocationData> _added = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _removed = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _updated = SameLocation.NewSet();

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref SystemEvents.StarbaseUpdatedEvent, OnUpdate);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, UpdateAll);
        Hear(ref AllianceEvents.AllianceDiplomacyUpdatedEvent, OnDiplomacyUpdated);
    }

    public override void Update()
    {
        if (_updated.Count > 0)
        {
            foreach (var station in _updated)
                _dataUpdatedSet.Add(station);
            _updated.Clear();
        }

        _dataTotalSet.Apply(_removed, _added);
    }

    public override void Destroy()
    {
        base.Destroy();
        _added.Clear();
        _removed.Clear();
        _updated.Clear();
    }

    protected override void OnViewLeft()
    {
        foreach (var station in _dataTotalSet.Span)
            _removed.Add(station);
    }

    protected override void OnViewShown(NodeAddress address)
    {
        if (address.NodeDepth != NodeDepth.SolarSystem)
            return;

        OnViewLeft();
        SystemManager.Instance.GetActiveSystemStarbases(out var present);
        OnUpdate(SystemManager.Instance.ActiveSystemId, present, null);
    }

    void OnUpdate(long nodeId, List<StarbaseData>? added, List<StarbaseData>? removed)
    {
        foreach (var station in removed ?? [])
            _removed.Add(station);
        foreach (var station in added ?? [])
            _added.Add(station);

        SameLocation.CancelOut(_removed, _added);
        foreach (var station in _dataTotalSet.Span)
            if (_added.Remove(station))
                _updated.Add(station);
    }

    void OnDiplomacyUpdated(List<AllianceProfile> alliances, bool isUserAction) => UpdateAll();

    void UpdateAll()
    {
        foreach (var station in _dataTotalSet.Span)
            _updated.Add(station);
    }
}
