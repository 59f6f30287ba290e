using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Marks the hostile fleets that an event of the player's asks for.</summary>
public class FleetHostileHighlightSystem : RuntimeSystem
{
    [Stored][RuntimePropertyRead] IVisibleLocationDataSet _dataTotalSet = null!;

    /// <summary>Groups of hostile fleets, once for each event that asks for them.</summary>
    readonly List<long> _hostileIds = new();
    bool _needsFullRefresh;

    public override void Initialize()
    {
        Hear(ref TournamentStaticEvents.EventHighlightsAddedEvent, OnHighlightsAdded);
        Hear(ref TournamentStaticEvents.EventHighlightsRemovedEvent, OnHighlightsRemoved);
        Hear(ref GameWorldEvents.GalaxyNodeHighlightsChangedEvent, OnNodeHighlightsChanged);
        _hostileIds.Clear();
        _needsFullRefresh = true;
        OnHighlightsAdded(TournamentManager.Instance.GetJoinedHighlights());
    }

    public override void Update()
    {
        if (_needsFullRefresh)
        {
            _needsFullRefresh = false;
            foreach (var record in _dataTotalSet.Span)
                Evaluate((FleetDeployedData)record);
            return;
        }

        foreach (var record in _dataTotalSet.AddedItems)
            Evaluate((FleetDeployedData)record);
    }

    public override void Destroy()
    {
        _hostileIds.Clear();
    }

    void Evaluate(FleetDeployedData fleet) => fleet.NeedsHostileHighlight = _hostileIds.Count > 0 &&
        fleet is { FleetType: DeployedFleetType.Marauder, DeployedFleet: { NodeAddress: { } address } deployed } && _hostileIds.Contains(deployed.MarauderGroupId) &&
        GameWorldManager.Instance.GetGalaxyNode(address.System).HasHostilesEventHighlight;

    void OnHighlightsAdded(IList<EventHighlights> highlights)
    {
        foreach (var highlight in highlights)
            if (highlight.ParsedEventHighlightType == EventHighlights.EventHighlightType.Hostiles)
                _hostileIds.AddRange(highlight.SpecialIds);
        _needsFullRefresh = true;
    }

    void OnHighlightsRemoved(IList<EventHighlights> highlights)
    {
        foreach (var highlight in highlights)
            if (highlight.ParsedEventHighlightType == EventHighlights.EventHighlightType.Hostiles)
                foreach (var id in highlight.SpecialIds)
                    _hostileIds.Remove(id);
        _needsFullRefresh = true;
    }

    void OnNodeHighlightsChanged() => _needsFullRefresh = true;
}
