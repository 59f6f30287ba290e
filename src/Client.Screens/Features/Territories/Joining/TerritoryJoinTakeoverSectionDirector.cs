namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Leads to what it takes to fight for a territory.</summary>
public class TerritoryJoinTakeoverSectionDirector : TerritorySectionDirector;
