/*
 * Keeps the data set of visible alliance stations in step with the solar system on view. View
 * changes and container updates only mark the set as stale, and the next Update reconciles it
 * once, however many of them came before.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Core.Systems;

/// <summary>The stations of alliances in the system on view.</summary>
public class AllianceStarbaseDataSystem : MapDataSystem
{
    const long None = -1;

    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _dataTotalSet = null!;

    long _activeSystem = None;
    bool _isStale;

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref SystemEvents.AllianceContainerUpdatedEvent, OnContainersUpdated);
    }

    public override void Update()
    {
        if (!_isStale)
            return;

        _isStale = false;
        var stations = _activeSystem == None ? [] : AllianceContainerManager.Instance.StationsIn(_activeSystem).ToList<IVisibleLocationData>();
        // With A and B in the set and B and C wanted, B is struck from the wanted list and stays,
        // A is removed, and C is left to be added below. Running backwards keeps RemoveAt from
        // shifting entries not yet visited.
        for (var i = _dataTotalSet.Items.Count - 1; i >= 0; i--)
        {
            if (!stations.Remove(_dataTotalSet.Items[i]))
                _dataTotalSet.RemoveAt(i);
        }

        foreach (var station in stations)
            _dataTotalSet.Add(station);
    }

    public override void LateUpdate() => _dataTotalSet.ClearTracked();

    public override void Destroy()
    {
        _dataTotalSet.Clear();
        (_activeSystem, _isStale) = (None, false);
    }

    /// <summary>
    /// Without a system the wanted list is empty, so the next Update empties the set.
    /// </summary>
    protected override void OnViewLeft() => (_activeSystem, _isStale) = (None, true);

    protected override void OnViewShown(NodeAddress address) => (_activeSystem, _isStale) = (address.NodeDepth == NodeDepth.SolarSystem ? address.System : None, true);

    void OnContainersUpdated(Dictionary<long, long> containers) => _isStale = true;
}
