namespace Vantro.Orvex.WaveDefense;

/// <summary>What is said about waves, and what the buttons of their panels look like.</summary>
public class WaveDefenseLocaleSettings : LocaleSettings
{
    public const string CategoryName = "wave_defense";
    public const string NavigationCategoryName = "navigation";
    public const string SharedCommonCategoryName = "shared_common";

    [Stored] MessageBoxContext _featureDisabledMessageBox = new() { TitleContext = Text("wd_main_label"), DescriptionContext = Text("wd_disabled") };

    public MessageBoxContext FeatureDisabledMessageBox => _featureDisabledMessageBox;

    /// <summary>A star's name, by its id.</summary>
    public LocaleTextContext EntityTitleContext { get; } = new("title_{0}", "entity");
    public GenericButtonContext CreateButtonContext { get; } = Button(Text("wd_button_create_room"), ButtonAppearanceType.Primary);
    public GenericButtonContext CreateWithCostButtonContext { get; } = Button(Text("wd_button_create_room"), ButtonAppearanceType.Primary, ButtonLayoutType.LabelAndCost);
    public GenericButtonContext JoinButtonContext { get; } = Button(Text("wd_button_join_room"), ButtonAppearanceType.Primary);
    public GenericButtonContext JoinWithCostButtonContext { get; } = Button(Text("wd_button_join_room"), ButtonAppearanceType.Primary, ButtonLayoutType.LabelAndCost);
    public GenericButtonContext ViewSystemButtonContext { get; } = Button(new("navigation_viewer_visit_system", NavigationCategoryName), ButtonAppearanceType.Secondary);
    public GenericButtonContext CancelButtonContext { get; } = Button(new("shared_cancel_caps", SharedCommonCategoryName), ButtonAppearanceType.Secondary);
    public GenericButtonContext LeaveButtonContext { get; } = Button(Text("wd_button_leave"), ButtonAppearanceType.Secondary);
    public GenericButtonContext StartNowButtonContext { get; } = Button(Text("wd_button_start_now"), ButtonAppearanceType.Primary);
    public LocaleTextContext CreateInfoContext { get; } = Text("wd_initiate_defense_label");
    public LocaleTextContext JoinInfoContext { get; } = Text("wd_joining_defense_label");
    public LocaleTextContext OngoingInfoContext { get; } = Text("wd_on_going_defense_label");

    /// <summary>{0}: the level that it takes.</summary>
    public LocaleTextContext LockedLowLevelContext { get; } = Text("wd_locked_low_level_label");
    public LocaleTextContext LockedNotEnoughRoomContext { get; } = Text("wd_locked_not_enough_room_label");
    public LocaleTextContext LockedOngoingContext { get; } = Text("wd_locked_ongoing_label");
    public LocaleTextContext LockedAlreadyInWaveDefenseContext { get; } = Text("wd_locked_already_in_wave_defense_label");
    public LocaleTextContext LockedInvadingContext { get; } = Text("wd_locked_invading_label");
    public LocaleTextContext TooltipShipPresentHeaderContext { get; } = Text("wd_tooltip_ship_present_header_label");
    public LocaleTextContext TooltipShipPresentDescriptionContext { get; } = Text("wd_tooltip_ship_present_description_label");
    public LocaleTextContext TooltipShipLimitHeaderContext { get; } = Text("wd_tooltip_ship_limit_header_label");
    public LocaleTextContext TooltipShipLimitDescriptionContext { get; } = Text("wd_tooltip_ship_limit_description_label");
    public LocaleTextContext TooltipInvalidShipHeaderContext { get; } = Text("wd_tooltip_invalid_ship_header_label");
    public LocaleTextContext TooltipInvalidShipDescriptionContext { get; } = Text("wd_tooltip_invalid_ship_description_label");
    public LocaleTextContext TooltipNotLeaderTooltipHeaderContext { get; } = Text("wd_tooltip_not_leader_header_label");
    public LocaleTextContext TooltipNotLeaderTooltipDescriptionContext { get; } = Text("wd_tooltip_not_leader_description_label");
    public LocaleTextContext TooltipCantLeaveTooltipTitleContext { get; } = Text("wd_tooltip_cant_leave_title_label");
    public LocaleTextContext TooltipCantLeaveTooltipDescriptionContext { get; } = Text("wd_tooltip_cant_leave_description_label");
    public LocaleTextContext WaveDefenseLabelContext { get; } = Text("wd_main_label");
    public LocaleTextContext LeavingWaveDefenseWarningContext { get; } = Text("wd_leave_warning_description");
    public LocaleTextContext WaveDefenseWavePhaseIncomingContext { get; } = Text("wd_wave_phase_incoming_label");
    public LocaleTextContext WaveDefenseWavePhaseCompleteContext { get; } = Text("wd_wave_phase_complete_label");
    public LocaleTextContext QuickStartLeaderShipsRemainingMessage { get; } = Text("wd_quick_start_leader_ships_remaining");
    public LocaleTextContext QuickStartTeammatesShipsRemainingMessage { get; } = Text("wd_quick_start_teammate_ships_remaining");
    public LocaleTextContext QuickStartNotEnoughPlayersMessage { get; } = Text("wd_quick_start_not_enough_players");
    public LocaleTextContext DefaultInaccesibleSystemTextContext { get; } = new("set_course_inaccessible", NavigationCategoryName);
    public LocaleTextContext WdInaccessibleNotFormingPartyPhase { get; } = Text("wd_inaccessible_not_forming_party_phase");
    public LocaleTextContext WdInaccessibleFleetDeployed { get; } = Text("wd_inaccessible_fleet_deployed");
    public LocaleTextContext WdInaccessibleFleetUnavailable { get; } = Text("wd_inaccessible_fleet_unavailable");
    public LocaleTextContext WdInaccessibleNoEmptySlots { get; } = Text("wd_inaccessible_not_enough_slots");
    public LocaleTextContext MissingShipAlert { get; } = Text("wd_missing_ship_alert");
    public LocaleTextContext InWaveDefenseButtonTooltipTitle { get; } = Text("wd_tooltip_ship_in_wd_header_label");
    public LocaleTextContext InWaveDefenseButtonTooltipDetails { get; } = Text("wd_tooltip_ship_in_wd_description_label");

    /// <summary>There is nothing to do: they stand with their properties.</summary>
    protected override bool GenerateIdsInternal(ref string message)
    {
        message = $"[{nameof(WaveDefenseLocaleSettings)}] GenerateIdsInternal text generation is successful";
        return true;
    }

    protected override bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "No need to export global IDs.";
        return false;
    }

    static LocaleTextContext Text(string identifier) => new(identifier, CategoryName);

    static GenericButtonContext Button(LocaleTextContext words, ButtonAppearanceType appearance, ButtonLayoutType layout = ButtonLayoutType.LabelOnly) =>
        new() { OverrideLabelConfiguration = true, MainTextContext = words, AppearanceType = appearance, LayoutType = layout, OverrideResourceConfiguration = layout == ButtonLayoutType.LabelAndCost };
}
