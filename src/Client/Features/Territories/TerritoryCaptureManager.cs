using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.TerritoryCapture;

[NotBuilt]
public class TerritoryCaptureManager
{
    public const int TutorialOverlayId = 55;

    public static TerritoryCaptureManager Instance { get; } = new();

    public long ActiveSystemTerritoryId => 0;
    public bool IsActiveSystemInTerritory => false;

    public bool TryGetTerritoryForSystem(long systemId, out Territory territory)
    {
        territory = null;
        return false;
    }

    public bool TryGetTerritoryOwnerData(long territoryId, out TerritoryOwner owner)
    {
        owner = null;
        return false;
    }

    public void RequestTerritoryOwnerData(long territoryId, CallbackContainer<TerritoryOwner> callbacks)
    {
    }

    public bool HaveTerritoryTakeoverData(long territoryId) => false;

    public void RequestTerritoryTakeoverData(long territoryId, bool force, CallbackContainer<int> callbacks)
    {
    }

    public bool IsTerritoryTakeoverActive(long territoryId) => false;
    /// <summary>The next takeover that the player's alliance has a place in is under way.</summary>
    public bool IsAllianceInActiveTakeover() => false;
    public bool IsAllianceParticaptingInTakeover(long territoryId, long allianceId) => false;
}
