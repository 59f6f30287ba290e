namespace Vantro.Orvex.ObjectViewer;

/// <summary>The planet with the embassy of a territory: whose the territory is, when it is fought for, and the way in.</summary>
public class EmbassyObjectViewer : PlaceViewerWidget
{
    [Stored] TerritoryInfoWidget _territoryInfoWidget;
    [Stored] TerritoryOwnerStatusBaseWidget _territoryOwnerWidget;
    [Stored] TerritoryTakeoverStatusBaseWidget _territoryTakeoverWidget;
    [Stored] GenericButtonWidget _viewEmbassyButton;

    TerritoryContext? _territoryContext;

    public override void Show()
    {
        base.Show();
        OnClick(_viewEmbassyButton, ViewEmbassy);
    }

    protected override Bookmark CreateBookmark(Location place)
    {
        var bookmark = new Bookmark(place, BookmarkLocationType.Planet);
        bookmark.SetPlanet(CanvasContext.TreeNode?.ParsedAttributes.TranslationId ?? 0, BookmarkPlanetType.EmbassyPlanet);
        return bookmark;
    }

    protected override void ContextChanged()
    {
        base.ContextChanged();
        if (Poi == null)
            return;

        var system = Map.ViewData.ViewingAddress.System;
        if (_territoryContext?.Territory?.NodeIds.Contains(system) != true)
            _territoryContext = TerritoryCaptureManager.Instance.TryGetTerritoryForSystem(system, out var territory) ? new TerritoryContext(territory) : null;
        _viewEmbassyButton.OverrideInteractable(_territoryContext != null);
        foreach (var part in (Widget[])[_territoryInfoWidget, _territoryOwnerWidget, _territoryTakeoverWidget])
            part.Present(DataProvider, _territoryContext);
    }

    protected override void Clear()
    {
        base.Clear();
        foreach (var part in (Widget[])[_territoryInfoWidget, _territoryOwnerWidget, _territoryTakeoverWidget])
            part.Drop();
        _territoryContext = null;
    }

    void ViewEmbassy()
    {
        if (_territoryContext != null)
            SectionID.TerritoryCapture_Embassy.Enter(_territoryContext);
    }
}
