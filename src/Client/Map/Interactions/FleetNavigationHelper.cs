/*
 * Asks WayPlanner what keeps a fleet from leaving and turns the answer into one of the stored
 * texts. NavigationValidateInput does both for a fleet's own state, while TextOf alone also serves
 * obstacles on the way, which BaseInteraction finds after planning. The fields hold identifiers
 * and categories, not finished sentences.
 */
namespace Vantro.Orvex.Navigation;

/// <summary>Whether a fleet can be sent somewhere now, and the words for why it can't.</summary>
public class FleetNavigationHelper : SettingsAsset
{
    [Stored] LocaleTextContext _fleetDisabledContext = Text("fleet_disabled");
    [Stored] LocaleTextContext _fleetOfficersRequiredContext = Text("fleet_officers_required");
    [Stored] LocaleTextContext _fleetShipsRequiredContext = Text("fleet_ships_required");
    [Stored] LocaleTextContext _fleetRepairingContext = Text("fleet_repairing");
    /// <summary>
    /// Built without Text, because its category is ship_management and not navigation.
    /// </summary>
    [Stored] LocaleTextContext _fleetInDockContext = new("ship_tier_under_way", "ship_management");
    [Stored] LocaleTextContext _fleetDamagedContext = Text("fleet_damaged");
    [Stored] LocaleTextContext _fleetDestroyedContext = Text("fleet_destroyed");
    [Stored] LocaleTextContext _fleetInWarpContext = Text("fleet_in_warp");
    [Stored] LocaleTextContext _fleetWarpChargingContext = Text("fleet_warp_charging");
    [Stored] LocaleTextContext _fleetInCombatContext = Text("fleet_in_combat");
    [Stored] LocaleTextContext _outOfRangeContext = Text("navigation_out_of_range");
    [Stored] LocaleTextContext _inaccessibleContext = Text("navigation_inaccesible");
    [Stored] LocaleTextContext _disruptedContext = Text("star_node_disrupted");
    [Stored] LocaleTextContext _lockedPathTitleContext = Text("locked_path_title");

    /// <summary>{0}: the mission that unlocks it; {1}: where that is.</summary>
    [Stored] LocaleTextContext _lockedPathMessageContext = Text("locked_path_message");

    public LocaleTextContext FleetDisabledContext => _fleetDisabledContext;
    public LocaleTextContext FleetDestroyedContext => _fleetDestroyedContext;
    public LocaleTextContext LockedPathTitleContext => _lockedPathTitleContext;
    public LocaleTextContext LockedPathMessageContext => _lockedPathMessageContext;

    /// <param name="message">Also set for a fleet that can go: it may be damaged.</param>
    public bool NavigationValidateInput(long fleetID, ref LocaleTextContext? message)
    {
        var fleet = FleetsManager.Instance.GetPlayerFleetDataById(fleetID);
        var obstacle = WayPlanner.ObstacleOf(fleet);
        // The fallback after ?? belongs only to the second branch. A damaged fleet that isn't
        // deployed and has no obstacle gets the damage text. Any other fleet without an obstacle
        // gets null from TextOf and so the disabled text, although it can go. Callers must
        // therefore go by the returned value and not by whether there is a message. A null fleet
        // doesn't match the pattern and takes the second branch too.
        message = obstacle == WayObstacle.None && fleet is { IsDeployed: false, IsDamaged: true } ? _fleetDamagedContext : TextOf(obstacle) ?? _fleetDisabledContext;
        // Damage alone doesn't hold a fleet back; only an obstacle does.
        return obstacle == WayObstacle.None;
    }

    /// <summary>Null for what needs no words.</summary>
    public LocaleTextContext? TextOf(WayObstacle obstacle) => obstacle switch
    {
        WayObstacle.NoFleet => _fleetDisabledContext,
        WayObstacle.InDock => _fleetInDockContext,
        WayObstacle.NoShip => _fleetShipsRequiredContext,
        WayObstacle.NoCaptain => _fleetOfficersRequiredContext,
        WayObstacle.Repairing => _fleetRepairingContext,
        WayObstacle.Destroyed => _fleetDestroyedContext,
        WayObstacle.Fighting => _fleetInCombatContext,
        WayObstacle.WarpCharging => _fleetWarpChargingContext,
        WayObstacle.Warping => _fleetInWarpContext,
        WayObstacle.Disrupted => _disruptedContext,
        WayObstacle.TooFar => _outOfRangeContext,
        WayObstacle.Locked => _inaccessibleContext,
        _ => null
    };

    /// <summary>
    /// Has to be static, since the field initialisers above call it and they can't use instance
    /// methods.
    /// </summary>
    static LocaleTextContext Text(string identifier) => new(identifier, "navigation");
}
