namespace Vantro.Orvex.ObjectViewer;

/// <summary>The panel for what the player has tapped.</summary>
public enum ObjectViewerType
{
    INVALID, PreScan, Mining, Missions, StarNode, PlayerBaseContainer, PreScanStarbase, Armada, TerritoryEmbassy, Celestial, AllianceStarbase,
    WaveDefense, WaveDefenseCentralEntity
}
