namespace Vantro.Orvex.HUD;

/// <summary>What a fleet is doing, in words.</summary>
public class FleetStateLocaleSettings : SettingsAsset
{
    const string _category = "fleet_bar";

    [Stored] LocaleTextContext _localeKeyAwaitingOrders = new("fleet_state_awaiting_orders", _category);
    [Stored] LocaleTextContext _localeKeyRepairing = new("fleet_state_repairing", _category);
    [Stored] LocaleTextContext _localeKeyInBattle = new("fleet_state_battle", _category);
    [Stored] LocaleTextContext _localeKeyInWarp = new("fleet_state_warp", _category);
    [Stored] LocaleTextContext _localeKeyMining = new("fleet_state_mining", _category);
    [Stored] LocaleTextContext _localeKeyCargoFull = new("fleet_state_cargo_full", _category);
    [Stored] LocaleTextContext _localeKeyInDockyard = new("fleet_state_docked", _category);
    [Stored] LocaleTextContext _localeKeyDisabled = new("fleet_state_damaged", _category);
    [Stored] LocaleTextContext _localeKeyNoCaptain = new("fleet_state_no_captain", _category);
    [Stored] LocaleTextContext _localeKeyNoShip = new("fleet_state_no_ship", _category);
    [Stored] LocaleTextContext _localeKeyEnRoute = new("fleet_state_en_route", _category);
    [Stored] LocaleTextContext _localeKeyRecalled = new("fleet_state_recalled", _category);
    [Stored] LocaleTextContext _localeKeyCharging = new("fleet_state_charging", _category);
    [Stored] LocaleTextContext _localeKeyDestroyed = new("fleet_state_destroyed", _category);
    [Stored] LocaleTextContext _localeKeyTieringUp = new("fleet_state_tiering_up", _category);
    [Stored] LocaleTextContext _localeKeyTieredUpReadyToCollect = new("fleet_state_tiered_up", _category);
    [Stored] LocaleTextContext _localeKeyTargeting = new("fleet_state_targeting", _category);
    [Stored] LocaleTextContext _localeKeyInArmada = new("fleet_state_armada", _category);
    [Stored] LocaleTextContext _localeKeyInAssault = new("fleet_state_assault", _category);
    [Stored] LocaleTextContext _localeKeyInArmadaNotEligible = new("fleet_state_armada_not_eligible", _category);
    [Stored] LocaleTextContext _localeKeyInAssaultNotEligible = new("fleet_state_assault_not_eligible", _category);
    [Stored] LocaleTextContext _localeKeyInArmadaOutsideRadius = new("fleet_state_armada_outside", _category);
    [Stored] LocaleTextContext _localeKeyInAssaultOutsideRadius = new("fleet_state_assault_outside", _category);
    [Stored] LocaleTextContext _localeKeyInWaveDefense = new("fleet_state_defending", _category);
    [Stored] LocaleTextContext _localeKeyCaptureNode = new("fleet_state_capturing", _category);

    /// <summary>{0} is the reason, and in the text the fleet's name.</summary>
    [Stored] LocaleTextContext _localeKeyCourseEnded = new("fleet_course_ended_{0}", _category);
    [Stored] LocaleTextContext _localeKeyFleetName = new("fleet_common_name_{0}_long", "fleet_names");

    public LocaleTextContext GetCourseEndedContext(FleetPlayerData fleet, NotificationCourseType reason) => new(_localeKeyCourseEnded)
    {
        IdentifierParameters = [(int)reason],
        TextParameters = [LocaleUtilities.Localize(new LocaleTextContext(_localeKeyFleetName) { IdentifierParameters = [fleet.Index] }, false, false)]
    };

    public LocaleTextContext GetLocaleTextContext(FleetPlayerData fleet) => fleet.CurrentState switch
    {
        FleetState.Unknown or FleetState.IdleInSpace => fleet.ArmadaAttack is { } armada && fleet.HasAttribute(FleetStateAttributes.InArmada) ? OfArmada(fleet, armada)
            : fleet.IsInWaveDefense ? _localeKeyInWaveDefense
            : _localeKeyAwaitingOrders,
        FleetState.Docked => fleet.IsDamaged ? _localeKeyDisabled
            : !fleet.HasShip ? _localeKeyNoShip
            : fleet.HasAttribute(FleetStateAttributes.NoCaptain) ? _localeKeyNoCaptain
            : _localeKeyInDockyard,
        FleetState.Mining => fleet.HasAttribute(FleetStateAttributes.MineDepleted) || fleet.HasAttribute(FleetStateAttributes.UnableToMine) ? _localeKeyAwaitingOrders
            : fleet.HasAttribute(FleetStateAttributes.CargoFull) ? _localeKeyCargoFull
            : _localeKeyMining,
        FleetState.Destroyed => _localeKeyDestroyed,
        FleetState.TieringUp => fleet.FleetTierUpState == FleetTierUpState.TierUpReadyToCollect ? _localeKeyTieredUpReadyToCollect : _localeKeyTieringUp,
        FleetState.Repairing => _localeKeyRepairing,
        FleetState.Battling => _localeKeyInBattle,
        FleetState.Warping or FleetState.Impulsing when fleet.IsRecalled => _localeKeyRecalled,
        FleetState.WarpCharging => _localeKeyCharging,
        FleetState.Warping => _localeKeyInWarp,
        FleetState.Impulsing => fleet.HasAttribute(FleetStateAttributes.AttackingBase) || fleet.HasAttribute(FleetStateAttributes.AttackingMine) ||
            fleet.HasAttribute(FleetStateAttributes.AttackingShip) ? _localeKeyTargeting : _localeKeyEnRoute,
        FleetState.Capturing => TerritoryCaptureManager.Instance.IsSystemFoughtFor(fleet.Address.System) ? _localeKeyCaptureNode : _localeKeyAwaitingOrders,
        _ => _localeKeyInDockyard
    };

    LocaleTextContext OfArmada(FleetPlayerData fleet, ArmadaAttack armada)
    {
        var isAssault = armada.Target?.Type == ArmadaTargetType.AllianceStation;
        if (armada.MemberFleetIds.Contains(fleet.ID) && !ArmadaManager.Instance.IsWithinArmadaRadius(fleet, armada))
            return isAssault ? _localeKeyInAssaultOutsideRadius : _localeKeyInArmadaOutsideRadius;
        return armada.HasFleetAsEligible(fleet.ID) ? isAssault ? _localeKeyInAssault : _localeKeyInArmada
            : isAssault ? _localeKeyInAssaultNotEligible : _localeKeyInArmadaNotEligible;
    }
}
