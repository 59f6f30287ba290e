namespace Vantro.Orvex.Navigation;

/// <summary>What the map's panel offers for what the player tapped.</summary>
public enum InputInteractionType
{
    HideAll,
    TapShowScanEngageEnemyFleet,
    TapShowEngageEnemyNPCFleetInfo,
    TapShowScanEngageEnemyStarbase,
    TapLocationPlanningPath,
    TapEmptySpace,
    TapGalaxyStar,
    TapPlanetMoveStarbase,
    TapPlanetWithMissions,
    TapPlanetWithMining,
    TapPlanetWithTerritoryEmbassy,
    TapLocationScanLoading,
    TapLocationScanLoaded,
    TapOutOfBoundsLocation,
    TapArmadaLocation,
    TapPlayerStarbase,
    QuickScanEnemyStarbase,
    TapActiveMissionLocation,
    TapLockedPathInfo,
    TapOneWayPathInfo,
    TapCelestialObject,
    TapAllianceStarbase,
    TapWaveDefenseSystem,
    TapWaveDefenseCentralEntity,
    InvalidAction,
    InvalidFleetSelection
}
