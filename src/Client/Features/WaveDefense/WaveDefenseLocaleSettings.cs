using Vantro.Client.UI;
using Vantro.Engine;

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
    public LocaleTextContext EntityTitleContext { get; private set; } = null!;
    public GenericButtonContext CreateButtonContext { get; private set; } = null!;
    public GenericButtonContext CreateWithCostButtonContext { get; private set; } = null!;
    public GenericButtonContext JoinButtonContext { get; private set; } = null!;
    public GenericButtonContext JoinWithCostButtonContext { get; private set; } = null!;
    public GenericButtonContext ViewSystemButtonContext { get; private set; } = null!;
    public GenericButtonContext CancelButtonContext { get; private set; } = null!;
    public GenericButtonContext LeaveButtonContext { get; private set; } = null!;
    public GenericButtonContext StartNowButtonContext { get; private set; } = null!;
    public LocaleTextContext CreateInfoContext { get; private set; } = null!;
    public LocaleTextContext JoinInfoContext { get; private set; } = null!;
    public LocaleTextContext OngoingInfoContext { get; private set; } = null!;

    /// <summary>{0}: the level that it takes.</summary>
    public LocaleTextContext LockedLowLevelContext { get; private set; } = null!;
    public LocaleTextContext LockedNotEnoughRoomContext { get; private set; } = null!;
    public LocaleTextContext LockedOngoingContext { get; private set; } = null!;
    public LocaleTextContext LockedAlreadyInWaveDefenseContext { get; private set; } = null!;
    public LocaleTextContext LockedInvadingContext { get; private set; } = null!;
    public LocaleTextContext TooltipShipPresentHeaderContext { get; private set; } = null!;
    public LocaleTextContext TooltipShipPresentDescriptionContext { get; private set; } = null!;
    public LocaleTextContext TooltipShipLimitHeaderContext { get; private set; } = null!;
    public LocaleTextContext TooltipShipLimitDescriptionContext { get; private set; } = null!;
    public LocaleTextContext TooltipInvalidShipHeaderContext { get; private set; } = null!;
    public LocaleTextContext TooltipInvalidShipDescriptionContext { get; private set; } = null!;
    public LocaleTextContext TooltipNotLeaderTooltipHeaderContext { get; private set; } = null!;
    public LocaleTextContext TooltipNotLeaderTooltipDescriptionContext { get; private set; } = null!;
    public LocaleTextContext TooltipCantLeaveTooltipTitleContext { get; private set; } = null!;
    public LocaleTextContext TooltipCantLeaveTooltipDescriptionContext { get; private set; } = null!;
    public LocaleTextContext WaveDefenseLabelContext { get; private set; } = null!;
    public LocaleTextContext LeavingWaveDefenseWarningContext { get; private set; } = null!;
    public LocaleTextContext WaveDefenseWavePhaseIncomingContext { get; private set; } = null!;
    public LocaleTextContext WaveDefenseWavePhaseCompleteContext { get; private set; } = null!;
    public LocaleTextContext QuickStartLeaderShipsRemainingMessage { get; private set; } = null!;
    public LocaleTextContext QuickStartTeammatesShipsRemainingMessage { get; private set; } = null!;
    public LocaleTextContext QuickStartNotEnoughPlayersMessage { get; private set; } = null!;
    public LocaleTextContext DefaultInaccesibleSystemTextContext { get; private set; } = null!;
    public LocaleTextContext WdInaccessibleNotFormingPartyPhase { get; private set; } = null!;
    public LocaleTextContext WdInaccessibleFleetDeployed { get; private set; } = null!;
    public LocaleTextContext WdInaccessibleFleetUnavailable { get; private set; } = null!;
    public LocaleTextContext WdInaccessibleNoEmptySlots { get; private set; } = null!;
    public LocaleTextContext MissingShipAlert { get; private set; } = null!;
    public LocaleTextContext InWaveDefenseButtonTooltipTitle { get; private set; } = null!;
    public LocaleTextContext InWaveDefenseButtonTooltipDetails { get; private set; } = null!;

    public WaveDefenseLocaleSettings() => MakeTexts();

    protected override bool GenerateIdsInternal(ref string message)
    {
        MakeTexts();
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

    void MakeTexts()
    {
        EntityTitleContext = new("title_{0}", "entity");
        CreateButtonContext = Button(Text("wd_button_create_room"), ButtonAppearanceType.Primary);
        CreateWithCostButtonContext = Button(Text("wd_button_create_room"), ButtonAppearanceType.Primary, ButtonLayoutType.LabelAndCost);
        JoinButtonContext = Button(Text("wd_button_join_room"), ButtonAppearanceType.Primary);
        JoinWithCostButtonContext = Button(Text("wd_button_join_room"), ButtonAppearanceType.Primary, ButtonLayoutType.LabelAndCost);
        ViewSystemButtonContext = Button(new("navigation_viewer_visit_system", NavigationCategoryName), ButtonAppearanceType.Secondary);
        CancelButtonContext = Button(new("shared_cancel_caps", SharedCommonCategoryName), ButtonAppearanceType.Secondary);
        LeaveButtonContext = Button(Text("wd_button_leave"), ButtonAppearanceType.Secondary);
        StartNowButtonContext = Button(Text("wd_button_start_now"), ButtonAppearanceType.Primary);
        CreateInfoContext = Text("wd_initiate_defense_label");
        JoinInfoContext = Text("wd_joining_defense_label");
        OngoingInfoContext = Text("wd_on_going_defense_label");
        LockedLowLevelContext = Text("wd_locked_low_level_label");
        LockedNotEnoughRoomContext = Text("wd_locked_not_enough_room_label");
        LockedOngoingContext = Text("wd_locked_ongoing_label");
        LockedAlreadyInWaveDefenseContext = Text("wd_locked_already_in_wave_defense_label");
        LockedInvadingContext = Text("wd_locked_invading_label");
        TooltipShipPresentHeaderContext = Text("wd_tooltip_ship_present_header_label");
        TooltipShipPresentDescriptionContext = Text("wd_tooltip_ship_present_description_label");
        TooltipShipLimitHeaderContext = Text("wd_tooltip_ship_limit_header_label");
        TooltipShipLimitDescriptionContext = Text("wd_tooltip_ship_limit_description_label");
        TooltipInvalidShipHeaderContext = Text("wd_tooltip_invalid_ship_header_label");
        TooltipInvalidShipDescriptionContext = Text("wd_tooltip_invalid_ship_description_label");
        TooltipNotLeaderTooltipHeaderContext = Text("wd_tooltip_not_leader_header_label");
        TooltipNotLeaderTooltipDescriptionContext = Text("wd_tooltip_not_leader_description_label");
        TooltipCantLeaveTooltipTitleContext = Text("wd_tooltip_cant_leave_title_label");
        TooltipCantLeaveTooltipDescriptionContext = Text("wd_tooltip_cant_leave_description_label");
        WaveDefenseLabelContext = Text("wd_main_label");
        LeavingWaveDefenseWarningContext = Text("wd_leave_warning_description");
        WaveDefenseWavePhaseIncomingContext = Text("wd_wave_phase_incoming_label");
        WaveDefenseWavePhaseCompleteContext = Text("wd_wave_phase_complete_label");
        QuickStartLeaderShipsRemainingMessage = Text("wd_quick_start_leader_ships_remaining");
        QuickStartTeammatesShipsRemainingMessage = Text("wd_quick_start_teammate_ships_remaining");
        QuickStartNotEnoughPlayersMessage = Text("wd_quick_start_not_enough_players");
        DefaultInaccesibleSystemTextContext = new("set_course_inaccessible", NavigationCategoryName);
        WdInaccessibleNotFormingPartyPhase = Text("wd_inaccessible_not_forming_party_phase");
        WdInaccessibleFleetDeployed = Text("wd_inaccessible_fleet_deployed");
        WdInaccessibleFleetUnavailable = Text("wd_inaccessible_fleet_unavailable");
        WdInaccessibleNoEmptySlots = Text("wd_inaccessible_not_enough_slots");
        MissingShipAlert = Text("wd_missing_ship_alert");
        InWaveDefenseButtonTooltipTitle = Text("wd_tooltip_ship_in_wd_header_label");
        InWaveDefenseButtonTooltipDetails = Text("wd_tooltip_ship_in_wd_description_label");
    }
}
