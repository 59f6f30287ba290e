using System.Collections.Generic;
using System.Globalization;
using Vantro.Client.Core.Collections;
using Vantro.Engine;
using Vantro.Orvex.Leaderboards;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.Core.Systems;

/// <summary>The systems of the galaxy where there has been fighting lately.</summary>
public class HotspotDataSystem : RuntimeSystem
{
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _dataTotalSet;
    [Stored(Optional = true)][RuntimePropertyWrite][RuntimePropertyOptional] IVisibleLocationDataSet _dataUpdatedSet;

    readonly HashSet<IVisibleLocationData> _added = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _removed = SameLocation.NewSet();
    bool _triggerClear;

    public override void Initialize()
    {
        LeaderboardEvents.OnBattleActivityUpdate += OnBattleActivityDataUpdate;
        NavigationCameraEvents.AboutToChangeViewEvent += AboutToChangeViewEventHandler;
        NavigationCameraEvents.DidChangeViewEvent += DidChangeViewEventHandler;
        NavigationCameraEvents.LeaveNavigationViewEvent += LeaveNavigationViewEventHandler;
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
        LeaderboardEvents.OnBattleActivityUpdate -= OnBattleActivityDataUpdate;
        NavigationCameraEvents.AboutToChangeViewEvent -= AboutToChangeViewEventHandler;
        NavigationCameraEvents.DidChangeViewEvent -= DidChangeViewEventHandler;
        NavigationCameraEvents.LeaveNavigationViewEvent -= LeaveNavigationViewEventHandler;
        _dataTotalSet.Clear();
        if (_dataUpdatedSet != null)
            _dataUpdatedSet.Clear();
        _added.Clear();
        _removed.Clear();
        _triggerClear = false;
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

    void AboutToChangeViewEventHandler(NodeAddress address) => _triggerClear = true;

    void DidChangeViewEventHandler(NodeAddress address)
    {
        if (address.NodeDepth == NodeDepth.Galaxy)
            OnBattleActivityDataUpdate();
    }

    void LeaveNavigationViewEventHandler() => _triggerClear = true;
}
