namespace Vantro.Orvex.Combat;

/// <summary>All texts of battle reports, on the screen and in exported files. {0} in an id is a ship, an officer or a side: "player" or "enemy".</summary>
public partial class BattleLogLocaleSettings : LocaleSettings
{
    public const string ShipLocaleCategory = "ships";
    public const string BattleReportLocaleCategory = "battle_report";
    public const string BattleReportExportLocaleCategory = "battle_report_export";
    public const string ForbiddenTechCategory = "forbidden_tech";

    const string SharedCategory = "shared_common";

    [Stored] public LocaleTextContext FailedToExportTitleContext = Export("failed_export_title");
    [Stored] public LocaleTextContext FailedToExportDescriptionContext = Export("failed_export_description");
    [Stored] public LocaleTextContext ExportedTitle = Export("exported_title");

    /// <summary>{0}: the file.</summary>
    [Stored] public LocaleTextContext ExportedDescription = Export("exported_description");
    [Stored] public LocaleTextContext FileExplorerTitle = Export("file_explorer_title");

    // Who and what
    [Stored] public LocaleTextContext ShipNameLocaleTextContext = Text("ship_name_{0}", ShipLocaleCategory);
    [Stored] public LocaleTextContext AllianceStarbaseLocaleTextContext = Text("asb_object_viewer_name", "alliance_starbase");
    [Stored] public LocaleTextContext StationNameLocaleTextContext = Text("battle_report_station_{0}");
    [Stored] public LocaleTextContext OtherStationNameContext = Text("battle_report_station");
    [Stored] public LocaleTextContext GiantContext = Text("ship_building_armadatarget", ShipLocaleCategory);
    [Stored] public LocaleTextContext ArmadaMemberContext = Text("armada_member_{0}_name_with_ship");
    [Stored] public LocaleTextContext LocalPlayerArmadaMemberContext = Text("armada_member_local_player_name_with_ship");
    [Stored] public LocaleTextContext ShipNameLogEntryContext = Text("log_entry_ship_name");
    [Stored] public LocaleTextContext OfficerNameLocaleTextContext = Text("officer_name_short_{0}", "officer_short_names");
    [Stored] public LocaleTextContext OfficerAbilityNameLocaleTextContext = Text("officer_ability_name_{0}", "officer_buffs");
    [Stored] public LocaleTextContext ShipAbilityNameLocaleTextContext = Text("ship_ability_name_{0}", "ship_buffs");
    [Stored] public LocaleTextContext ForbiddenTechNameLocaleTextContext = Text("forbidden_tech_name_{0}", ForbiddenTechCategory);

    // Lines of the log
    [Stored] public LocaleTextContext[] AttackerAttackLines = [Text("battle_report_details_attack_{0}_new")];
    [Stored] public LocaleTextContext[] AttackerCriticalAttackLines = [Text("battle_report_details_attack_critical_{0}_new")];

    [Stored]
    public LocaleTextContext[] TargetAttackLines =
    [
        Text("battle_report_details_damage_mitigated_{0}_new"), Text("battle_report_details_shield_damage_{0}_new"), Text("battle_report_details_hp_damage_{0}_new")
    ];

    [Stored] public LocaleTextContext AbilityAttackerLineContext = TextOfTexts("battle_report_details_officer_ability_{0}", BattleReportLocaleCategory);

    /// <summary>What a talent has done in the fight. Those that are always at work have none.</summary>
    [Stored] public LocaleTextContext OfficerAbilityEffectContext = Effect("battle_report_details_officer_effect_{0}", BattleReportLocaleCategory);
    [Stored] public LocaleTextContext OfficerAbilityShortDescriptionContext = Effect("officer_ability_used_{0}", "officer_buffs");
    [Stored] public LocaleTextContext ShipAbilityShortDescriptionContext = Effect("ship_ability_shortdesc_{0}", "ship_buffs");
    [Stored] public LocaleTextContext ForbiddenTechShortDescriptionContext = Effect("forbidden_tech_short_desc_{0}", ForbiddenTechCategory);
    [Stored] public LocaleTextContext ShieldDepletedContext = Text("battle_report_details_shield_depleted_{0}_new");
    [Stored] public LocaleTextContext ShipDestroyedContext = Text("battle_report_details_combatant_destroyed_{0}_new");
    [Stored] public LocaleTextContext RoundTitleContext = Text("battle_report_details_round_count");
    [Stored] public LocaleTextContext ChargingLocaleContext = Text("battle_report_details_charging_weapons_{0}");

    // Cells of exported files
    [Stored] public LocaleTextContext SingleValue = new("shared_single_value", SharedCategory) { ForceLocalizeParams = true, TruncateDecimals = false };
    [Stored] public LocaleTextContext EmptyValue = new();
    [Stored] public LocaleTextContext CloakedPlayerName = new("hidden_information", SharedCategory);
    [Stored] public LocaleTextContext OutcomeDefeat = new("battle_report_defeat", "battles");
    [Stored] public LocaleTextContext OutcomeVictory = new("battle_report_epicwin", "battles");
    [Stored] public LocaleTextContext OutcomePartialVictory = new("battle_report_partial_victory", "battles");
    [Stored] public LocaleTextContext OfficerName = Text("officer_name_{0}", "officer_names");
    [Stored] public LocaleTextContext Location = Text("title_{0}", "entity");
    [Stored] public LocaleTextContext ShipAbilityName = Text("ship_ability_name_{0}", "ship_buffs");
    [Stored] public LocaleTextContext OfficerAbility = Text("officer_ability_name_{0}", "officer_buffs");
    [Stored] public LocaleTextContext MarauderName = Text("marauder_name_only_{0}", "navigation");
    [Stored] public LocaleTextContext NpcName = Text("title_{0}", "entity");
    [Stored] public LocaleTextContext Unknown = Text("leaderboards_name_unknown", "leaderboards");
    [Stored] public LocaleTextContext RewardName = Text("resource_name_{0}", "materials");
    [Stored] public LocaleTextContext ChestName = Text("chest_name_{0}", "chests");
    [Stored] public LocaleTextContext TargetPlayerFleet = new("info_target_player", BattleReportExportLocaleCategory) { ForceLocalizeParams = true };
    [Stored] public LocaleTextContext TargetEnemyFleet = new("info_target_enemy", BattleReportExportLocaleCategory) { ForceLocalizeParams = true };
    [Stored] public LocaleTextContext BattleActionType = Text("battle_action_type_{0}", BattleReportExportLocaleCategory);
    [Stored] public LocaleTextContext Yes = new("shared_yes_caps", SharedCategory);
    [Stored] public LocaleTextContext No = new("shared_no_caps", SharedCategory);

    /// <summary>Words that are no text of the game.</summary>
    public static LocaleTextContext Plain(string text) => new(text, "");

    /// <summary>Names players by their own name, everybody else by that of their kind.</summary>
    public LocaleTextContext NameOf(UserProfile? profile) =>
        profile == null ? Unknown
        : profile.HasHiddenInformation ? CloakedPlayerName
        : profile.IsNamedAsMarauder ? With(MarauderName, profile.LocaId)
        : profile.IsNPC ? With(NpcName, profile.LocaId)
        : string.IsNullOrEmpty(profile.Name) ? Unknown : Plain(profile.Name);

    /// <summary>Not every station and platform has a name of its own; their ids are negative.</summary>
    public LocaleTextContext NameOfShip(long locaId)
    {
        if (locaId >= 0)
            return With(ShipNameLocaleTextContext, locaId);
        var station = With(StationNameLocaleTextContext, locaId);
        return LocaleUtilities.HasTranslation(station) ? station : OtherStationNameContext;
    }

    public static LocaleTextContext With(LocaleTextContext template, object id) => new(template) { IdentifierParameters = [id] };

    protected override bool GenerateIdsInternal(ref string message)
    {
        message = "[BattleLogLocaleSettings] GenerateIdsInternal text generation is successful";
        return true;
    }

    protected override bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "[BattleLogLocaleSettings] ExportIdsInternal text generation is successful";
        return true;
    }

    static LocaleTextContext Text(string identifier, string category = BattleReportLocaleCategory) => new(identifier, category) { OverrideBaseIdentifier = true };

    static LocaleTextContext TextOfTexts(string identifier, string category) => new(identifier, category) { OverrideBaseIdentifier = true, ForceLocalizeParams = true };

    /// <summary>Shares keep their decimals.</summary>
    static LocaleTextContext Effect(string identifier, string category) =>
        new(identifier, category) { OverrideBaseIdentifier = true, OverrideNumberSettings = true, TruncateDecimals = false, UseCultureVariant = true };

    static LocaleTextContext Export(string identifier) => new(identifier, BattleReportExportLocaleCategory);
}
