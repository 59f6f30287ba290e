namespace Vantro.Orvex.Navigation;

/// <summary>A territory's name on the map of the galaxy, whose it is, and when it is fought for.</summary>
public class NavigationTerritoryEntityWidget : Widget<TerritoryLocationData>, INavigationZoom
{
    [Stored] TerritoryInfoWidget _infoWidget;
    [Stored] TerritoryTakeoverStatusBaseWidget _takeoverStatusWidget;
    [Stored] TerritoryOwnerStatusBaseWidget _ownerStatusWidget;

    /// <summary>Hidden from near, where there are stars to look at.</summary>
    [Stored] SceneObject _takeoverContainer;

    public void OnZoomChanged(ZoomLevels level) => UpdateTakeoverObjectState(level);

    protected override void SetWidgetData()
    {
        if (m_context.Territory is not { } territory)
            return;

        var context = new TerritoryContext(territory);
        foreach (var part in (Widget?[])[_infoWidget, _takeoverStatusWidget, _ownerStatusWidget])
            part.Present(m_provider, context);
        UpdateTakeoverObjectState(MapView.ZoomLevel);
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var part in (Widget?[])[_infoWidget, _takeoverStatusWidget, _ownerStatusWidget])
            part.Drop();
    }

    /// <summary>Nobody fights for the territory with which players learn.</summary>
    void UpdateTakeoverObjectState(ZoomLevels level)
    {
        _takeoverContainer.SetActive(level != ZoomLevels.Near && m_context is { Territory.OverlayId: not TerritoryCaptureManager.TutorialOverlayId });
    }
}
