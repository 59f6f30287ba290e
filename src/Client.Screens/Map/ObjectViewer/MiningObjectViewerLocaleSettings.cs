namespace Vantro.Orvex.ObjectViewer;

/// <summary>The words of the mine's panel, and of the warning before a fleet's first mine.</summary>
public class MiningObjectViewerLocaleSettings : SettingsAsset
{
    const string MiningCategory = "mining";
    const string TerritoryCaptureCategory = "territory_capture";

    [Stored] public LocaleTextContext TerritoryCaptureCannotSetCourseContext = Territory("territory_capture_cannot_set_course_tooltip");
    [Stored] public LocaleTextContext TerritoryExclusiveOnlyContext = Territory("territory_exclusive_mine_alliance_only_tooltip");
    [Stored] public LocaleTextContext MineButtonTextContext = Mine("mining_mine_object");
    [Stored] public LocaleTextContext OccupyButtonTextContext = Territory("occupy_capture_object");
    [Stored] public LocaleTextContext AttackButtonTextContext = Mine("mining_challenge");
    [Stored] public LocaleTextContext CannotLaunchContext = Mine("mining_cannot_launch_ship");
    [Stored] public LocaleTextContext MiningPvPWarningTitle = Mine("mining_pvp_warning_title");
    [Stored] public LocaleTextContext MiningPvPWarningDescription = Mine("mining_pvp_warning_description");
    [Stored] public LocaleTextContext ChallengeTitle = Mine("mining_challenge_title");
    [Stored] public LocaleTextContext ChallengeDescription = Mine("mining_challenge_description");
    [Stored] public LocaleTextContext ChallengeInVainDescription = Mine("mining_challenge_in_vain");
    [Stored] public LocaleTextContext CaptureNodeWarningTitle = Territory("capture_node_pvp_warning_title");
    [Stored] public LocaleTextContext CaptureNodeWarningDescription = Territory("capture_node_pvp_warning_description");
    [Stored] public LocaleTextContext MiningPVPTooHigh = Mine("mining_pvp_too_high");
    [Stored] public LocaleTextContext MiningPVPTooLow = Mine("mining_pvp_too_low");

    [Stored] public LocaleTextContext SameAlliance = new("cannot_attack_same_alliance", "scanning_information");
    [Stored] public LocaleTextContext FriendlyAlliance = new("fleet_orders_error_18", "shared_common");

    /// <summary>{0}: a level.</summary>
    [Stored] public LocaleTextContext MiningPVPLockedByLevel = Mine("mining_pvp_locked");
    [Stored] public LocaleTextContext MineTooFar = Mine("mine_too_far");
    [Stored] public LocaleTextContext HoldFull = Mine("hold_full");
    [Stored] public LocaleTextContext TimeToHoldFull = Mine("mining_duration");
    [Stored] public LocaleTextContext TimeToMineEmpty = Mine("mining_duration_mine");
    [Stored] public LocaleTextContext AlmostEmpty = Mine("mine_almost_empty");
    [Stored] public LocaleTextContext NotNow = new("order_not_now", "hud");
    [Stored] public LocaleTextContext Disrupted = new("star_node_disrupted", "navigation");
    [Stored] public LocaleTextContext CannotMine = new("fleet_orders_error_10", "shared_common");
    [Stored] public LocaleTextContext CannotMineCargoRestrictions = Mine("mining_cargo_restrictions");
    [Stored] LocaleTextContext _anotherCanMine = Mine("mining_another_can");
    [Stored] LocaleTextContext _longFleetName = new("fleet_common_name_{0}_long", "fleet_names");
    [Stored] LocaleTextContext _occupiedByOwnFleetTemplate = Mine("mining_occupied_fleet_name");

    // Copies for their parameters.
    public LocaleTextContext LongFleetName => new(_longFleetName);
    public LocaleTextContext OccupiedByOwnFleetTemplate => new(_occupiedByOwnFleetTemplate);
    public LocaleTextContext AnotherCanMine => new(_anotherCanMine);

    static LocaleTextContext Mine(string identifier) => new(identifier, MiningCategory);
    static LocaleTextContext Territory(string identifier) => new(identifier, TerritoryCaptureCategory);
}
