using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Client.Core.Systems;

/// <summary>The systems of the galaxy where there has been fighting lately.</summary>
public class HotspotDataSystem : MapDataSystem
{
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _dataTotalSet = null!;

    bool _isOnView;
    bool _isStale;

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref LeaderboardEvents.OnBattleActivityUpdate, OnBattleActivityDataUpdate);
    }

    public override void Update()
    {
        if (!_isStale)
            return;

        _isStale = false;
        var hotspots = _isOnView ? Collect() : [];
        for (var i = _dataTotalSet.Items.Count - 1; i >= 0; i--)
            // A place that is still busy keeps its marker.
            if (!hotspots.Remove(_dataTotalSet.Items[i].ID))
                _dataTotalSet.RemoveAt(i);
        foreach (var hotspot in hotspots.Values)
            _dataTotalSet.Add(hotspot);
    }

    public override void LateUpdate() => _dataTotalSet.ClearTracked();

    public override void Destroy()
    {
        _dataTotalSet.Clear();
        (_isOnView, _isStale) = (false, false);
    }

    protected override void OnViewLeft() => (_isOnView, _isStale) = (false, true);

    protected override void OnViewShown(NodeAddress address) => (_isOnView, _isStale) = (address.NodeDepth == NodeDepth.Galaxy, true);

    /// <summary>Gathers them by their systems' ids.</summary>
    static Dictionary<long, HotSpotData> Collect()
    {
        var hotspots = new Dictionary<long, HotSpotData>();
        foreach (var participant in LeaderboardManager.Instance.GetBattleActivity())
            if (long.TryParse(participant.Id, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) && GameWorldManager.Instance.TryGetGalaxyNode(id, out var star))
                hotspots.TryAdd(id, new HotSpotData(star, participant.Position));
        return hotspots;
    }

    void OnBattleActivityDataUpdate() => _isStale = true;
}
