namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Tells that a territory is fought for around the chosen fleet, and that the player's alliance has no part in it. It leads to the embassy.</summary>
public class TerritoryCaptureNotJoinedWidget : Widget<FleetPlayerData>
{
    const int Expanded = 1;

    [Stored] GenericButtonWidget _goToEmbassyButton;
    [Stored] VisibilityController _visibilityController;

    TerritoryContext? _territoryContext;

    protected override void OnDidBindContext()
    {
        OnClick(_goToEmbassyButton, OpenEmbassy);
        Hear(ref TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent, OnTakeoverUpdated);
        Hear(ref TerritoryCaptureEvents.AllianceTerritorySlotsUpdatedEvent, OnSlotsUpdated);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, RefreshAppearance);
        Hear(ref NavigationCameraEvents.DidChangeViewEvent, OnViewShown);
        Hear(ref ParentObjectViewerLoadAndShow.ToggledEvent, RefreshAppearance);
    }

    protected override void OnAboutToReleaseContext() => _visibilityController.Hide();

    /// <summary>Hides as soon as the alliance has joined, or the fleet has left.</summary>
    protected override void SetWidgetData()
    {
        var territories = TerritoryCaptureManager.Instance;
        _territoryContext = SectionID.Navigation_System.IsCurrent && m_context is { HasShip: true, Address: { } place }
            && territories.TryGetTerritoryForSystem(place.System, out var territory) ? new TerritoryContext(territory) : null;
        if (LocalPlayer.HasAlliance && !ParentObjectViewerLoadAndShow.IsOpen && _territoryContext is { TerritoryId: var id } && territories.IsTerritoryTakeoverActive(id) && !territories.IsEmissaryAssignedToTerritory(id))
            _visibilityController.Show(Expanded);
        else
            _visibilityController.Hide();
    }

    void OpenEmbassy()
    {
        if (_territoryContext != null)
            SectionID.TerritoryCapture_Embassy.Enter(_territoryContext);
    }

    void OnTakeoverUpdated(TerritoryTakeover takeover) => RefreshAppearance();

    void OnSlotsUpdated(AllianceTerritorySlots slots) => RefreshAppearance();

    void OnViewShown(NodeAddress address) => RefreshAppearance();
}
