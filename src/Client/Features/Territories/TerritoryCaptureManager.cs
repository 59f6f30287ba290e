using Vantro.Client.Core;

namespace Vantro.Orvex.TerritoryCapture;

[NotBuilt]
public class TerritoryCaptureManager
{
    public static TerritoryCaptureManager Instance { get; } = new();

    public long ActiveSystemTerritoryId => 0;
    public bool IsActiveSystemInTerritory => false;

    public bool HaveTerritoryTakeoverData(long territoryId) => false;

    public bool IsAllianceParticaptingInTakeover(long territoryId, long allianceId) => false;
}
