using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Shows the fleets that developers put among those of the server.</summary>
public class FleetDataSystem_DEBUG : ShownFleetsSystem
{
    public static FleetDataSystem_DEBUG? Instance { get; private set; }

    public override void Initialize()
    {
        base.Initialize();
        Instance = this;
    }

    public override void Update()
    {
        if (!HasNews)
            return;

        _added.ExceptWith(_totalHashSet);
        DropUnknown();
        foreach (var record in _added)
            Show(record);
        _updated.UnionWith(_added);
        _added.Clear();
        RemoveAndUpdate();
    }

    public override void Destroy()
    {
        base.Destroy();
        if (Instance == this)
            Instance = null;
    }

    /// <summary>Adds fleets, and changes those that are shown already.</summary>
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

    /// <summary>Whoever has put them there takes them away.</summary>
    protected override void OnViewLeft()
    {
    }
}
