namespace Vantro.Orvex.TerritoryCapture;

/// <summary>The territory that a system belongs to, on the planet of its embassy.</summary>
public class TerritoryNavigationEmbassyWidget : Widget<NodeAddress>
{
    [Stored] TerritoryInfoWidget _territoryInfoWidget;
    [Stored] TerritoryOwnerStatusBaseWidget _territoryOwnerStatus;
    [Stored] TerritoryTakeoverStatusBaseWidget _territoryTakeoverStatus;

    Widget?[] Parts => [_territoryInfoWidget, _territoryOwnerStatus, _territoryTakeoverStatus];

    protected override void OnDidBindContext()
    {
        if (!TerritoryCaptureManager.Instance.TryGetTerritoryForSystem(m_context.System, out var territory))
            return;

        // What one of them learns serves the others.
        var context = new TerritoryContext(territory);
        foreach (var part in Parts)
            part.Present(m_provider, context);
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var part in Parts)
            part.Drop();
    }
}
