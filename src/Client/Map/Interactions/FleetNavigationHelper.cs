using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.FleetManagement;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>Whether a fleet can be sent somewhere now, and the words for why it can't.</summary>
public class FleetNavigationHelper : SettingsAsset
{
    [Stored] LocaleTextContext _fleetDisabledContext = Text("fleet_disabled");
    [Stored] LocaleTextContext _fleetOfficersRequiredContext = Text("fleet_officers_required");
    [Stored] LocaleTextContext _fleetShipsRequiredContext = Text("fleet_ships_required");
    [Stored] LocaleTextContext _fleetRepairingContext = Text("fleet_repairing");
    [Stored] LocaleTextContext _fleetDamagedContext = Text("fleet_damaged");
    [Stored] LocaleTextContext _fleetDestroyedContext = Text("fleet_destroyed");
    [Stored] LocaleTextContext _fleetInWarpContext = Text("fleet_in_warp");
    [Stored] LocaleTextContext _fleetWarpChargingContext = Text("fleet_warp_charging");
    [Stored] LocaleTextContext _fleetInCombatContext = Text("fleet_in_combat");
    [Stored] LocaleTextContext _outOfRangeContext = Text("navigation_out_of_range");
    [Stored] LocaleTextContext _inaccessibleContext = Text("navigation_inaccesible");
    [Stored] LocaleTextContext _lockedPathTitleContext = Text("locked_path_title");

    /// <summary>{0}: the mission that unlocks it; {1}: where that is.</summary>
    [Stored] LocaleTextContext _lockedPathMessageContext = Text("locked_path_message");

    public LocaleTextContext FleetDisabledContext => _fleetDisabledContext;
    public LocaleTextContext FleetDestroyedContext => _fleetDestroyedContext;
    public LocaleTextContext OutOfRangeContext => _outOfRangeContext;
    public LocaleTextContext InaccessibleContext => _inaccessibleContext;
    public LocaleTextContext LockedPathTitleContext => _lockedPathTitleContext;
    public LocaleTextContext LockedPathMessageContext => _lockedPathMessageContext;

    /// <param name="message">Also set for a fleet that can go: it may be damaged.</param>
    public bool NavigationValidateInput(long fleetID, ref LocaleTextContext message)
    {
        message = _fleetDisabledContext;
        if (FleetsManager.Instance.GetPlayerFleetDataById(fleetID) is not { } fleet)
            return false;

        if (fleet.IsDeployed)
        {
            var busy = fleet.CurrentState switch
            {
                FleetState.Battling => _fleetInCombatContext,
                FleetState.WarpCharging => _fleetWarpChargingContext,
                FleetState.Warping => _fleetInWarpContext,
                _ => null
            };
            message = busy ?? message;
            return busy == null;
        }

        if (fleet.CanLaunch)
        {
            if (fleet is { IsDamaged: true, IsDestroyed: false })
                message = _fleetDamagedContext;
            return true;
        }

        message = !fleet.HasShip ? _fleetShipsRequiredContext
            : fleet.IsRepairing ? _fleetRepairingContext
            : fleet.IsDestroyed ? _fleetDestroyedContext
            : fleet.HasAttribute(FleetStateAttributes.NoCaptain) ? _fleetOfficersRequiredContext
            : message;
        return false;
    }

    static LocaleTextContext Text(string identifier) => new(identifier, "navigation");
}
