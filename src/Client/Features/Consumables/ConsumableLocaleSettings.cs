namespace Vantro.Orvex.Consumables;

/// <summary>What boosts and their places say.</summary>
public class ConsumableLocaleSettings : SettingsAsset
{
    const string Category = "consumables";

    [Stored] LocaleTextContext _consumableActivateButton = Text("consumable_slots_activate_button");
    [Stored] LocaleTextContext _consumableReplaceButton = Text("consumable_slots_replace_button");
    [Stored] LocaleTextContext _consumableNameIdentifierContext = Text("consumable_name_{0}");
    [Stored] LocaleTextContext _consumableCategoryNameCapsContext = Text("inventory_group_header_caps_{0}");
    [Stored] LocaleTextContext _noConsumablesMessageContext = Text("no_consumables_message");
    [Stored] LocaleTextContext _noAllianceConsumablesMessageContext = Text("no_alliance_consumables_message");
    [Stored] LocaleTextContext _noConsumablesAutoReplaceableMessageContext = Text("consumables_auto_activated_message");
    [Stored] LocaleTextContext _tooltipConsumableActiveInOtherSlotHeader = Text("consumables_already_active_tooltip_title");
    [Stored] LocaleTextContext _tooltipConsumableActiveInOtherSlotDescription = Text("consumables_already_active_tooltip_body");
    [Stored] LocaleTextContext _tooltipAllianceConsumablePermissionsRequiredHeader = Text("alliance_consumable_permissions_required_title");
    [Stored] LocaleTextContext _tooltipAllianceConsumablePermissionsRequiredDescription = Text("alliance_consumable_permissions_required_body");
    [Stored] LocaleTextContext _playerConsumablesInfoTitle = Text("consumables_info_title");
    [Stored] LocaleTextContext _playerConsumablesInfo = Text("consumables_info");
    [Stored] LocaleTextContext _allianceConsumablesInfoTitle = Text("alliance_consumables_info_title");
    [Stored] LocaleTextContext _allianceConsumablesInfo = Text("alliance_consumables_info");
    [Stored] LocaleTextContext _allianceConsumableActivatedMessageContext = Text("alliance_consumable_activated_message");

    public LocaleTextContext ConsumableActivateButton => _consumableActivateButton;

    /// <summary>Says this while something else runs in the slot.</summary>
    public LocaleTextContext ConsumableReplaceButton => _consumableReplaceButton;

    /// <summary>Gets the boost's loca id, and what it is worth at the player's level.</summary>
    public LocaleTextContext ConsumableNameIdentifierContext => _consumableNameIdentifierContext;
    public LocaleTextContext ConsumableCategoryNameCapsContext => _consumableCategoryNameCapsContext;
    public LocaleTextContext NoConsumablesMessageContext => _noConsumablesMessageContext;
    public LocaleTextContext NoAllianceConsumablesMessageContext => _noAllianceConsumablesMessageContext;
    public LocaleTextContext NoConsumablesAutoReplaceableMessageContext => _noConsumablesAutoReplaceableMessageContext;

    /// <summary>What the player says in the chat of the alliance.</summary>
    public LocaleTextContext AllianceConsumableActivatedMessageContext => _allianceConsumableActivatedMessageContext;
    public LocaleTextContext TooltipConsumableActiveInOtherSlotHeader => _tooltipConsumableActiveInOtherSlotHeader;
    public LocaleTextContext TooltipConsumableActiveInOtherSlotDescription => _tooltipConsumableActiveInOtherSlotDescription;
    public LocaleTextContext TooltipAllianceConsumablePermissionsRequiredHeader => _tooltipAllianceConsumablePermissionsRequiredHeader;
    public LocaleTextContext TooltipAllianceConsumablePermissionsRequiredDescription => _tooltipAllianceConsumablePermissionsRequiredDescription;

    /// <summary>Title and words of the explanation on a tab.</summary>
    public (LocaleTextContext Title, LocaleTextContext Words) InfoOf(ConsumableTab tab) =>
        tab == ConsumableTab.Alliance ? (_allianceConsumablesInfoTitle, _allianceConsumablesInfo) : (_playerConsumablesInfoTitle, _playerConsumablesInfo);

    /// <summary>The fleets that are out won't profit. Can be turned off.</summary>
    public MessageBoxContext ConsumableRedeployWarningMessageBoxContext { get; } = Box("consumable_redeploy", MessageBox.ButtonLayoutMode.OkCancel, "consumable_redeploy_warning_off");
    public MessageBoxContext ReplaceActiveConsumableMessageBoxContext { get; } = Box("consumable_replace", MessageBox.ButtonLayoutMode.OkCancel, colours: MessageBox.ButtonColorMode.BlueRed);

    /// <summary>More of what is at work already: nothing is lost.</summary>
    public MessageBoxContext RenewActiveConsumableMessageBoxContext { get; } = Box("consumable_renew", MessageBox.ButtonLayoutMode.OkCancel);
    public MessageBoxContext ClearSlotConfirmationMessageBoxContext { get; } = Box("consumable_clear", MessageBox.ButtonLayoutMode.YesNo, colours: MessageBox.ButtonColorMode.BlueRed);
    public MessageBoxContext ConsumableValidationErrorMessageBoxContext { get; } = Box("consumable_unknown", MessageBox.ButtonLayoutMode.Ok);
    public MessageBoxContext NoSlotForConsumablePresentMessageBoxContext { get; } = Box("consumable_no_slot", MessageBox.ButtonLayoutMode.Ok);
    public MessageBoxContext NoPermissionToReplaceConsumableMessageBoxContext { get; } = Box("consumable_no_permission", MessageBox.ButtonLayoutMode.Ok);

    static LocaleTextContext Text(string identifier) => new(identifier, Category) { OverrideBaseIdentifier = true };

    static MessageBoxContext Box(string identifier, MessageBox.ButtonLayoutMode buttons, string offKey = "", MessageBox.ButtonColorMode colours = MessageBox.ButtonColorMode.NavyGreen)
    {
        var box = MessageBoxContext.Message(Text(identifier + "_title"), Text(identifier));
        (box.ButtonMode, box.ButtonColorMode, box.EnabledPrefKey) = (buttons, colours, offKey);
        return box;
    }
}
