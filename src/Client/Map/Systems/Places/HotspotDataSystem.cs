using System.Collections.Generic;
using System.Globalization;
using Vantro.Client.Core.Collections;
using Vantro.Engine;
using Vantro.Orvex.Leaderboards;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.Core.Systems;

/// <summary>The systems of the galaxy where there has been fighting lately.</summary>
public class HotspotDataSystem : MapDataSystem
{
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _dataTotalSet;
    [Stored(Optional = true)][RuntimePropertyWrite][RuntimePropertyOptional] IVisibleLocationDataSet _dataUpdatedSet;

    readonly HashSet<IVisibleLocationData> _added = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _removed = SameLocation.NewSet();
    bool _triggerClear;

    public override void Initialize()
    {
        base.Initialize();
        LeaderboardEvents.OnBattleActivityUpdate += OnBattleActivityDataUpdate;
    }

    public override void Update()
    {
        if (MapView.Address?.NodeDepth != NodeDepth.Galaxy)
            return;

        if (_triggerClear)
        {
            _triggerClear = false;
            _added.Clear();
            RemoveShown();
        }

        _dataTotalSet.Apply(_removed, _added);
    }

    public override void LateUpdate() => _dataTotalSet.ClearTracked();

    public override void Destroy()
    {
        base.Destroy();
        LeaderboardEvents.OnBattleActivityUpdate -= OnBattleActivityDataUpdate;
        _dataTotalSet.Clear();
        if (_dataUpdatedSet != null)
            _dataUpdatedSet.Clear();
        _added.Clear();
        _removed.Clear();
        _triggerClear = false;
    }

    protected override void OnViewLeft() => _triggerClear = true;

    protected override void OnViewShown(NodeAddress address)
    {
        if (address.NodeDepth == NodeDepth.Galaxy)
            OnBattleActivityDataUpdate();
    }

    void OnBattleActivityDataUpdate()
    {
        RemoveShown();
        foreach (var participant in LeaderboardManager.Instance.GetBattleActivity())
        {
            if (!long.TryParse(participant.Id, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id))
                continue;

            var hotspot = new HotSpotData(GameWorldManager.Instance.GetGalaxyNode(id), participant.Position);
            // One that is still busy keeps its marker.
            if (!_removed.Remove(hotspot))
                _added.Add(hotspot);
        }
    }

    void RemoveShown()
    {
        _removed.Clear();
        foreach (var shown in _dataTotalSet.Span)
            _removed.Add(shown);
    }
}
