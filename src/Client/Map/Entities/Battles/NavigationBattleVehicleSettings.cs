/*
 * Holds the numbers that the battle states read, in separate groups for ships, stations and
 * strafing. The two weapon states pick the ship or the station value through IsStationCombat.
 * Strafing values and the gap within a burst are copied on entering a state, so a change there
 * shows at the next entry, while burst counts are read anew at each use.
 */
namespace Vantro.Orvex.Navigation;

/// <summary>How ships fly and fire in a battle. Delays and intervals are milliseconds.</summary>
public class NavigationBattleVehicleSettings : SettingsAsset
{
    [Stored] public float ShipReturnToStartingPositionSpeed = 36;
    [Stored] public float PostCombatShipTurnTime = 0.2f;

    [Stored] public float ShipSeperationSpeed = 18;

    /// <summary>0 for ships that turn on the spot.</summary>
    [Stored] public float ShipCombatSpeed = 16;
    [Stored] public float ShipTetherDistance = 22;
    [Stored] public double ShipDelayBetweenFiring = 700;

    /// <summary>Each pause lies between the delay and this.</summary>
    [Stored] public double ShipDelayBetweenFiringMax = 1300;
    /// <summary>
    /// Above 1, CombatStateWaitToFire hands over to CombatStateFiring; otherwise it fires single
    /// shots itself.
    /// </summary>
    [Stored] public int ShipBurstFiringCount = 1;
    [Stored] public int ShipDelayBetweenBurstFiring = 130;
    [Stored] public float ShipBattleSeperationDistance = 24;
    [Stored] public float ShipTurnTime = 0.45f;
    [Stored] public float ShipAcceleration = 20;
    [Stored] public float ShipDeceleration = 20;

    [Stored] public float StationSeparationSpeed = 20;
    [Stored] public float StationCombatSpeed = 16;
    [Stored] public float StationTetherDistance = 24;
    [Stored] public double StationDelayBetweenFiring = 600;
    [Stored] public double StationDelayBetweenFiringMax = 1100;
    [Stored] public int StationBurstFiringCount = 1;
    [Stored] public int StationDelayBetweenBurstFiring = 130;
    [Stored] public float StationBattleSeparationDistance = 20;
    [Stored] public float StationTurnTime = 0.7f;
    [Stored] public float StationAcceleration = 26;
    [Stored] public float StationDeceleration = 20;

    [Stored] public bool StrafeEnabledForImmobleShips = true;
    [Stored] public float StrafeCombatSpeed = 14;
    [Stored] public float StrafeTetherDistance = 30;
    [Stored] public float StrafeTurnTime = 0.7f;
    [Stored] public float StrafeAcceleration = 20;
    [Stored] public float StrafeDeceleration = 20;
    [Stored] public float StrafeStartInterval = 2000;
    /// <summary>
    /// Counted from the same moment as the start interval, so it isn't a duration: 2000 and 2300
    /// give about 300 ms of strafing.
    /// </summary>
    [Stored] public float StrafeEndInterval = 2300;
}
