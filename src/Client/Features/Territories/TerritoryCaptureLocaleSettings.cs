namespace Vantro.Orvex.TerritoryCapture;

/// <summary>What is said about territories. Copy a text before you fill it in: everybody shares these.</summary>
public class TerritoryCaptureLocaleSettings : SettingsAsset
{
    // Names
    /// <summary>{0} in the id is a territory or a star.</summary>
    [Stored] public LocaleTextContext EntityNameContext = new("title_{0}", "entity") { OverrideBaseIdentifier = true };
    [Stored] public LocaleTextContext LocateSystemNameContext = Text("locate_system_name");
    [Stored] public LocaleTextContext CancelButtonCapsContext = new("shared_cancel_caps", "shared_common");

    /// <summary>Gets the name and the tier.</summary>
    [Stored] public LocaleTextContext TerritoryNameAndTierContext = Text("territory_name_tier");
    [Stored] public LocaleTextContext Tier1Context = Text("territory_tier_1");
    [Stored] public LocaleTextContext Tier2Context = Text("territory_tier_2");
    [Stored] public LocaleTextContext Tier3Context = Text("territory_tier_3");
    [Stored] public LocaleTextContext Tier4Context = Text("territory_tier_4");
    [Stored] public LocaleTextContext Tier5Context = Text("territory_tier_5");
    [Stored] public LocaleTextContext TakeoverVictoryTitleCapsContext = Text("takeover_victory_title_caps");
    [Stored] public LocaleTextContext TakeoverDefeatTitleCapsContext = Text("takeover_defeat_title_caps");
    [Stored] public LocaleTextContext TakeoverLostAwayCapsContext = Text("takeover_lost_away");

    // When alliances fight
    [Stored] public LocaleTextContext ScheduleInfoFailureErrorMessage = new("schedule_info_failed", "territory_capture") { OverrideBaseIdentifier = true };
    [Stored] public LocaleTextContext NoScheduleInfoErrorMessage = new("no_schedule_info", "territory_capture") { OverrideBaseIdentifier = true };
    [Stored] public LocaleTextContext TakeoverTimeLeftColonContext = Text("takeover_time_left_colon");
    [Stored] public LocaleTextContext TakeoverDurationColonContext = Text("takeover_duration_colon");
    [Stored] public LocaleTextContext TakeoverScheduleDurationContext = Text("takeover_duration_details");
    [Stored] public LocaleTextContext JoinNextTakeoverInfoNotOwnerContext = Text("join_next_takeover_info_not_owner");
    [Stored] public LocaleTextContext JoinNextTakeoverInfoOwnerContext = Text("join_next_takeover_info_owner");

    /// <summary>Gets a day, the hour and its half of the day.</summary>
    [Stored] public LocaleTextContext TakeoverScheduleEveryDayTimeUtcContext = Text("takeover_every_day_time_utc");

    /// <summary>Gets the hour and its half of the day.</summary>
    [Stored] public LocaleTextContext TakeoverScheduleTimeUtcContext = Text("takeover_time_utc");

    /// <summary>Gets either of them, and when that is for the player.</summary>
    [Stored] public LocaleTextContext TakeoverOwnTimeContext = Text("takeover_own_time");
    [Stored] public LocaleTextContext TakeoverScheduleEveryDayContext = Text("takeover_schedule_every_day");
    [Stored] public LocaleTextContext TakeoverScheduleOnceAWeekContext = Text("takeover_schedule_once_a_week");
    [Stored] public LocaleTextContext TakeoverScheduleTwiceAWeekContext = Text("takeover_schedule_twice_a_week");
    [Stored] public LocaleTextContext TakeoverScheduleMultipleDaysContext = Text("takeover_schedule_multiple_days_a_week");

    // What it takes to join a fight
    [Stored] public LocaleTextContext TakeoverRequirementAllianceContext = Text("takeover_requirement_alliance");
    [Stored] public LocaleTextContext TakeoverRequirementInSystemContext = Text("takeover_requirement_in_system");
    [Stored] public LocaleTextContext TakeoverRequirementRankContext = Text("takeover_requirement_rank");
    [Stored] public LocaleTextContext InHomeServerRequirementContext = Text("takeover_requirement_home_server");
    [Stored] public LocaleTextContext InHomeServerRequirementTooltipContext = Text("takeover_requirement_home_server_tooltip");
    [Stored] public LocaleTextContext TakeoverRequirementAdjacentContext = Text("takeover_requirement_adjacent");
    [Stored] public LocaleTextContext TakeoverRequirementAdjacentTooltipContext = Text("takeover_requirement_adjacent_tooltip");
    [Stored] public LocaleTextContext TakeoverRequirementTakeoverContext = Text("takeover_requirement_takeover");
    [Stored] public LocaleTextContext TakeoverRequirementTakeoverTooltipContext = Text("takeover_requirement_takeover_tooltip");
    [Stored] public LocaleTextContext TakeoverRequirementEmissaryContext = Text("takeover_requirement_emissary");
    [Stored] public LocaleTextContext TakeoverRequirementEmissaryTooltipContext = Text("takeover_requirement_emissary_tooltip");
    [Stored] public LocaleTextContext TakeoverRequirementHasAllianceStarbaseContext = Text("takeover_requirement_has_starbase");

    // Help
    [Stored] public LocaleTextContext TerritoryHubInfoTitleContext = Text("territory_hub_info_title");
    [Stored] public LocaleTextContext TerritoryHubInfoBodyContext = Text("territory_hub_info_body");
    [Stored] public LocaleTextContext TerritoryEmbassyInfoTitleContext = Text("territory_embassy_info_title");
    [Stored] public LocaleTextContext TerritoryEmbassyInfoBodyContext = Text("territory_embassy_info_body");
    [Stored] public LocaleTextContext TakeoverRulesInfoTitleContext = Text("takeover_rules_info_title");
    [Stored] public LocaleTextContext TakeoverRulesInfoBodyContext = Text("takeover_rules_info_body");
    [Stored] public LocaleTextContext JoinTakeoverInfoTitleContext = Text("join_takeover_info_title");
    [Stored] public LocaleTextContext JoinTakeoverInfoBodyContext = Text("join_takeover_info_body");
    [Stored] public LocaleTextContext AllianceBankInfoTitleContext = Text("alliance_bank_info_title");
    [Stored] public LocaleTextContext AllianceBankInfoBodyContext = Text("alliance_bank_info_body");

    // Words for giving one up.
    [Stored] public LocaleTextContext AbandonTerritoryPopupTitleContext = Text("abandon_territory_info_popup");
    [Stored] public LocaleTextContext AbandonTerritoryPopupBodyContext = Text("abandon_territory_info_popup_body");
    [Stored] public LocaleTextContext AbandonButtonCapsContext = Text("abandon_button_caps");

    public LocaleTextContext GetTerritoryName(long territoryId) => new(EntityNameContext) { IdentifierParameters = [territoryId] };

    /// <summary>False for a tier that there isn't.</summary>
    public bool TryGetTerritoryTierContext(int tier, out LocaleTextContext? context)
    {
        context = tier switch { 1 => Tier1Context, 2 => Tier2Context, 3 => Tier3Context, 4 => Tier4Context, 5 => Tier5Context, _ => null };
        if (context == null)
        {
            Debug.LogErrorFormat("TerritoryCaptureLocaleSettings:: Unexpected tier value {0}, no context available", tier);
            return false;
        }

        context = new LocaleTextContext(context);
        return true;
    }

    public LocaleTextContext GetTerritoryNameAndTierContext(Territory territory)
    {
        var name = GetTerritoryName(territory.TerritoryId);
        return TryGetTerritoryTierContext(territory.Tier, out var tier)
            ? new LocaleTextContext(TerritoryNameAndTierContext) { TextParameters = [LocaleUtilities.Localize(name, false, false), LocaleUtilities.Localize(tier!, false, false)] } : name;
    }

    public LocaleTextContext GetLocateSystemNameContext(long systemId) => new(LocateSystemNameContext) { TextParameters = [LocaleUtilities.Localize(GetTerritoryName(systemId), false, false)] };

    static LocaleTextContext Text(string identifier) => new(identifier, "territory_capture");
}
