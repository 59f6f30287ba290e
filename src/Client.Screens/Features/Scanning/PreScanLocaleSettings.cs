namespace Vantro.Orvex.Scanning;

/// <summary>Why a target can't be engaged, and how it is protected.</summary>
public class PreScanLocaleSettings : SettingsAsset
{
    public const string PreScanCategory = "scanning_information";

    [Stored] public LocaleTextContext CannotLaunchContext = Text("cannot_launch_ship");
    [Stored] public LocaleTextContext CannotAttackSameAlliance = Text("cannot_attack_same_alliance");
    [Stored] public LocaleTextContext CannotAttackFriend = new("fleet_orders_error_18", "shared_common");
    [Stored] public LocaleTextContext TargetInAnotherSystem = Text("scan_enemy_out_of_system");
    [Stored] public LocaleTextContext TargetLevelTooHigh = Text("cannot_attack_level_too_high");
    [Stored] public LocaleTextContext TargetLevelTooLow = Text("cannot_attack_level_too_low");

    /// <summary>{0}: the level that the other player still lacks.</summary>
    [Stored] public LocaleTextContext TargetStillProtected = Text("cannot_attack_pvp_target");
    [Stored] public LocaleTextContext TargetHasArmadaImmunity = Text("cannot_attack_armada_immune");
    [Stored] public LocaleTextContext TargetHasArmadaImmunityStation = Text("cannot_attack_armada_immune_station");
    [Stored] public LocaleTextContext TargetHasArmadaImmunityAllianceStation = Text("cannot_attack_armada_immune_alliance_station");
    [Stored] public LocaleTextContext TargetHasArmadaImmunityHostile = Text("cannot_attack_armada_immune_hostile");
    [Stored] public LocaleTextContext TargetPlayerOnWaveDefense = Text("cannot_attack_player_on_wave_defense");

    [Stored] public LocaleTextContext TargetFightsPlayer = Text("cannot_attack_yours");
    [Stored] public LocaleTextContext TargetFightsAnother = Text("cannot_attack_fighting");
    [Stored] public LocaleTextContext TargetIsBusy = Text("cannot_attack_busy");
    [Stored] FleetNavigationHelper _fleetNavHelper = null!;

    /// <summary>Gets the level that opens such fights.</summary>
    [Stored] LocaleTextContext _pvpLockedContext = Text("cannot_attack_pvp_locked");

    /// <summary>A copy for its parameter.</summary>
    public LocaleTextContext PvPLockedContext => new(_pvpLockedContext);

    /// <summary>Why nobody can attack now. Null when no armada protects the target by being about to strike.</summary>
    public LocaleTextContext? OfImmunity(BattleTargetData.ArmadaImmunityState state) => state switch
    {
        BattleTargetData.ArmadaImmunityState.StationTarget => TargetHasArmadaImmunityStation,
        BattleTargetData.ArmadaImmunityState.HostileTarget => TargetHasArmadaImmunityHostile,
        BattleTargetData.ArmadaImmunityState.EligibleFleet => TargetHasArmadaImmunity,
        BattleTargetData.ArmadaImmunityState.AllianceStationTarget => TargetHasArmadaImmunityAllianceStation,
        _ => null
    };

    /// <summary>Why the two can't meet now, though nothing forbids the fight.</summary>
    public LocaleTextContext OfMoment(BattleTargetData target) =>
        target.IsTargetPlayerInWaveDefense ? TargetPlayerOnWaveDefense
        : target.TargetFleetDeployedData?.CurrentState is DeployedFleetState.Battling or DeployedFleetState.PreBattle ? TargetFightsAnother
        : _fleetNavHelper.TextOf(WayPlanner.WayOf(target.PlayerFleetData, target.PlannedCourseToTarget).Obstacle) ?? TargetIsBusy;

    /// <summary>Why the chosen fleet goes nowhere. Null when it can set off.</summary>
    public LocaleTextContext? OfFleet(BattleTargetData target) => _fleetNavHelper.TextOf(WayPlanner.WayOf(target.PlayerFleetData, target.PlannedCourseToTarget).FleetObstacle);

    /// <summary>What closes the way to the target for good. Null when it is only long.</summary>
    public LocaleTextContext? OfWay(BattleTargetData target) => _fleetNavHelper.TextOf(WayPlanner.ObstacleOn(target.PlannedCourseToTarget));

    static LocaleTextContext Text(string identifier) => new(identifier, PreScanCategory);
}
