namespace Vantro.Orvex.TerritoryCapture;

/// <summary>A territory, for the screens and widgets that tell about it. What is missing they fetch, and put it here.</summary>
public class TerritoryContext(Territory? territory, TerritoryTakeover? territoryTakeover = null, TerritoryOwner? territoryOwner = null)
{
    public Territory? Territory { get; set; } = territory;
    public TerritoryTakeover? TerritoryTakeover { get; set; } = territoryTakeover;
    public TerritoryOwner? TerritoryOwner { get; set; } = territoryOwner;
    public TerritoryCaptureServiceListData? TerritoryCaptureServiceListData { get; set; }

    /// <summary>0 when there is no territory.</summary>
    public long TerritoryId => Territory?.TerritoryId ?? TerritoryTakeover?.TerritoryId ?? TerritoryOwner?.TerritoryId ?? 0;
}
