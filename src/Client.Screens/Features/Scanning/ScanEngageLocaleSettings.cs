namespace Vantro.Orvex.Combat;

/// <summary>Why the player can't open an armada on a target.</summary>
public class ScanEngageLocaleSettings : LocaleSettings
{
    const string Armadas = "armadas";

    [Stored] LocaleTextContext _notJoinedAllianceText = new();
    [Stored] LocaleTextContext _notBuiltArmadaBuildingText = new();
    [Stored] LocaleTextContext _alreadyRunningArmadaText = new();
    [Stored] LocaleTextContext _soloArmadaSameAllianceText = new();
    [Stored] LocaleTextContext _armadaLimitReachedText = new();
    [Stored] LocaleTextContext _assaultLimitReachedText = new();
    [Stored] LocaleTextContext _alreadyTargetedByAllianceText = new();
    [Stored] LocaleTextContext _alreadyTargetedByAllianceAssaultText = new();
    [Stored] LocaleTextContext _alreadyTargetedByAnotherAssaultText = new();
    [Stored] LocaleTextContext _cannotReachInTimeText = new();
    [Stored] LocaleTextContext _fleetInWarpText = new();
    [Stored] LocaleTextContext _fleetInWarpAssaultText = new();
    [Stored] LocaleTextContext _missingCostText = new();
    [Stored] LocaleTextContext _fleetIsBattlingText = new();
    [Stored] LocaleTextContext _fleetIsBattlingAssaultText = new();
    [Stored] LocaleTextContext _mtaNotSpawnedText = new();
    [Stored] LocaleTextContext _mtaDamagedText = new();
    [Stored] LocaleTextContext _mtaAboutToStartText = new();
    [Stored] LocaleTextContext _targetIsFriendText = new();
    [Stored] LocaleTextContext _targetHasTruceText = new();

    public ScanEngageLocaleSettings()
    {
        var message = "";
        GenerateIdsInternal(ref message);
    }

    public LocaleTextContext NotJoinedAllianceText => _notJoinedAllianceText;
    public LocaleTextContext NotBuiltArmadaBuildingText => _notBuiltArmadaBuildingText;
    public LocaleTextContext AlreadyRunningArmadaText => _alreadyRunningArmadaText;
    public LocaleTextContext SoloArmadaSameAllianceText => _soloArmadaSameAllianceText;
    public LocaleTextContext ArmadaLimitReachedText => _armadaLimitReachedText;
    public LocaleTextContext AssaultLimitReachedText => _assaultLimitReachedText;
    public LocaleTextContext AlreadyTargetedByAllianceText => _alreadyTargetedByAllianceText;
    public LocaleTextContext AlreadyTargetedByAllianceAssaultText => _alreadyTargetedByAllianceAssaultText;
    public LocaleTextContext AlreadyTargetedByAnotherAssaultText => _alreadyTargetedByAnotherAssaultText;
    public LocaleTextContext CannotReachInTimeText => _cannotReachInTimeText;
    public LocaleTextContext FleetInWarpText => _fleetInWarpText;
    public LocaleTextContext FleetInWarpAssaultText => _fleetInWarpAssaultText;
    public LocaleTextContext MissingCostText => _missingCostText;
    public LocaleTextContext FleetIsBattlingText => _fleetIsBattlingText;
    public LocaleTextContext FleetIsBattlingAssaultText => _fleetIsBattlingAssaultText;
    public LocaleTextContext MtaNotSpawnedText => _mtaNotSpawnedText;
    public LocaleTextContext MtaDamagedText => _mtaDamagedText;
    public LocaleTextContext MtaAboutToStart => _mtaAboutToStartText;
    public LocaleTextContext TargetIsFriendText => _targetIsFriendText;
    public LocaleTextContext TargetHasTruceText => _targetHasTruceText;

    protected override bool GenerateIdsInternal(ref string message)
    {
        _notJoinedAllianceText = new("requirement_tooltip_description_no_alliance", Armadas);
        _notBuiltArmadaBuildingText = new("requirement_tooltip_description_missing_armada_module", Armadas);
        _alreadyRunningArmadaText = new("requirement_tooltip_description_active_armada", Armadas);
        _soloArmadaSameAllianceText = new("solo_armada_same_alliance", Armadas);
        _armadaLimitReachedText = new("requirement_tooltip_description_armada_limit", Armadas);
        _assaultLimitReachedText = new("requirement_tooltip_description_assault_limit", Armadas);
        _alreadyTargetedByAllianceText = new("requirement_tooltip_description_targeted_by_alliance", Armadas);
        _alreadyTargetedByAllianceAssaultText = new("requirement_tooltip_description_targeted_by_alliance_assault", Armadas);
        _alreadyTargetedByAnotherAssaultText = new("requirement_tooltip_description_targeted_by_another_assault", Armadas);
        _cannotReachInTimeText = new("requirement_tooltip_description_armada_cannot_reach_in_time", Armadas);
        _fleetInWarpText = new("requirement_tooltip_description_armada_fleet_in_warp", Armadas);
        _fleetInWarpAssaultText = new("requirement_tooltip_description_assault_fleet_in_warp", Armadas);
        _missingCostText = new("requirement_tooltip_missing_cost", Armadas);
        _fleetIsBattlingText = new("requirement_tooltip_armada_fleet_is_battling", Armadas);
        _fleetIsBattlingAssaultText = new("requirement_tooltip_assault_fleet_is_battling", Armadas);
        _mtaNotSpawnedText = new("requirement_tooltip_mta_not_spawned", Armadas);
        _mtaDamagedText = new("requirement_tooltip_mta_damaged", Armadas);
        _mtaAboutToStartText = new("requirement_tooltip_mta_about_to_start", Armadas);
        _targetIsFriendText = new("armada_error_11", "shared_common");
        _targetHasTruceText = new("armada_error_12", "shared_common");
        message = "[ScanEngageLocaleSettings] GenerateIdsInternal text generation is successful";
        return true;
    }

    protected override bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "No need to export Ids";
        return false;
    }
}
