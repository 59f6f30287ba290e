namespace Vantro.Orvex.HUD;

/// <summary>
/// What the game says about abilities of ships. {0} in an id is the ability's own number, so that each can have words of its own; a button that
/// is off has a title and a reason.
/// </summary>
public class ActivatedShipAbilitiesLocaleSettings : LocaleSettings
{
    const string Hud = "hud";
    const string FleetBar = "fleet_bar";

    [Stored] LocaleTextContext _abilityName = null!;
    [Stored] LocaleTextContext _abilityDescription = null!;
    [Stored] LocaleTextContext _cooldownCompleteToast = null!;
    [Stored] LocaleTextContext _activationPopupTitle = null!;
    [Stored] LocaleTextContext _activationPopupDetailsOwnShip = null!;
    [Stored] LocaleTextContext _activationPopupDetailsOtherShip = null!;
    [Stored] LocaleTextContext _selectTargetButton = null!;
    [Stored] LocaleTextContext _selectTargetDisabledButton = null!;
    [Stored] LocaleTextContext _selectTargetShipBarToast = null!;
    [Stored] LocaleTextContext _wrongTargetShipBarToast = null!;
    [Stored] LocaleTextContext _effectName = null!;
    [Stored] LocaleTextContext _effectTooltipTemplate = null!;
    [Stored] LocaleTextContext _effectTooltipDetails = null!;
    [Stored] LocaleTextContext _activeButtonTooltipTitle = null!;
    [Stored] LocaleTextContext _activeButtonTooltipDetails = null!;
    [Stored] LocaleTextContext _disabledButtonTooltipTitle = null!;
    [Stored] LocaleTextContext _disabledButtonTooltipDetails = null!;
    [Stored] LocaleTextContext _cooldownButtonTooltipTitle = null!;
    [Stored] LocaleTextContext _cooldownButtonTooltipDetails = null!;
    [Stored] LocaleTextContext _notEnoughAsaCounterTooltipTitle = null!;
    [Stored] LocaleTextContext _notEnoughAsaCounterTooltipDetails = null!;
    [Stored] LocaleTextContext _lockedButtonTooltipTitle = null!;
    [Stored] LocaleTextContext _lockedButtonTooltipDetails = null!;
    [Stored] LocaleTextContext _dockedButtonTooltipTitle = null!;
    [Stored] LocaleTextContext _dockedButtonTooltipDetails = null!;
    [Stored] LocaleTextContext _destroyedButtonTooltipTitle = null!;
    [Stored] LocaleTextContext _destroyedButtonTooltipDetails = null!;
    [Stored] LocaleTextContext _miningButtonTooltipTitle = null!;
    [Stored] LocaleTextContext _miningButtonTooltipDetails = null!;
    [Stored] LocaleTextContext _capturingButtonTooltipTitle = null!;
    [Stored] LocaleTextContext _capturingButtonTooltipDetails = null!;
    [Stored] LocaleTextContext _warpingButtonTooltipTitle = null!;
    [Stored] LocaleTextContext _warpingButtonTooltipDetails = null!;

    public ActivatedShipAbilitiesLocaleSettings()
    {
        var message = "";
        GenerateIdsInternal(ref message);
    }

    public LocaleTextContext AbilityName => _abilityName;
    public LocaleTextContext AbilityDescription => _abilityDescription;
    public LocaleTextContext CooldownCompleteToast => _cooldownCompleteToast;
    public LocaleTextContext ActivationPopupTitle => _activationPopupTitle;
    public LocaleTextContext ActivationPopupDetailsOwnShip => _activationPopupDetailsOwnShip;
    public LocaleTextContext ActivationPopupDetailsOtherShip => _activationPopupDetailsOtherShip;
    public LocaleTextContext SelectTargetButton => _selectTargetButton;
    public LocaleTextContext SelectTargetDisabledButton => _selectTargetDisabledButton;
    public LocaleTextContext SelectTargetShipBarToast => _selectTargetShipBarToast;
    public LocaleTextContext WrongTargetShipBarToast => _wrongTargetShipBarToast;
    public LocaleTextContext EffectName => _effectName;
    public LocaleTextContext EffectTooltipTemplate => _effectTooltipTemplate;
    public LocaleTextContext EffectTooltipDetails => _effectTooltipDetails;
    public LocaleTextContext ActiveButtonTooltipTitle => _activeButtonTooltipTitle;
    public LocaleTextContext ActiveButtonTooltipDetails => _activeButtonTooltipDetails;
    public LocaleTextContext DisabledButtonTooltipTitle => _disabledButtonTooltipTitle;
    public LocaleTextContext DisabledButtonTooltipDetails => _disabledButtonTooltipDetails;
    public LocaleTextContext CooldownButtonTooltipTitle => _cooldownButtonTooltipTitle;
    public LocaleTextContext CooldownButtonTooltipDetails => _cooldownButtonTooltipDetails;
    public LocaleTextContext NotEnoughAsaCounterTooltipTitle => _notEnoughAsaCounterTooltipTitle;
    public LocaleTextContext NotEnoughAsaCounterTooltipDetails => _notEnoughAsaCounterTooltipDetails;
    public LocaleTextContext LockedButtonTooltipTitle => _lockedButtonTooltipTitle;
    public LocaleTextContext LockedButtonTooltipDetails => _lockedButtonTooltipDetails;
    public LocaleTextContext DockedButtonTooltipTitle => _dockedButtonTooltipTitle;
    public LocaleTextContext DockedButtonTooltipDetails => _dockedButtonTooltipDetails;
    public LocaleTextContext DestroyedButtonTooltipTitle => _destroyedButtonTooltipTitle;
    public LocaleTextContext DestroyedButtonTooltipDetails => _destroyedButtonTooltipDetails;
    public LocaleTextContext MiningButtonTooltipTitle => _miningButtonTooltipTitle;
    public LocaleTextContext MiningButtonTooltipDetails => _miningButtonTooltipDetails;
    public LocaleTextContext CapturingButtonTooltipTitle => _capturingButtonTooltipTitle;
    public LocaleTextContext CapturingButtonTooltipDetails => _capturingButtonTooltipDetails;
    public LocaleTextContext WarpingButtonTooltipTitle => _warpingButtonTooltipTitle;
    public LocaleTextContext WarpingButtonTooltipDetails => _warpingButtonTooltipDetails;

    protected sealed override bool GenerateIdsInternal(ref string message)
    {
        _abilityName = new("asa_ability_name_{0}", Hud);
        _abilityDescription = new("asa_ability_description_{0}", Hud);
        _cooldownCompleteToast = OfLabel("asa_cooldown_complete_{0}", FleetBar);
        _activationPopupTitle = OfLabel("asa_activation_popup_title_{0}", Hud);
        _activationPopupDetailsOwnShip = OfLabel("asa_activation_popup_details_own_ship_{0}", Hud);
        _activationPopupDetailsOtherShip = OfLabel("asa_activation_popup_details_other_ship_{0}", Hud);
        _selectTargetButton = new("asa_select_target_button_{0}", Hud);
        _selectTargetDisabledButton = new("asa_select_target_button_disabled", Hud);
        _selectTargetShipBarToast = OfLabel("asa_select_target_shipbar_toast_{0}", Hud);
        _wrongTargetShipBarToast = OfLabel("asa_wrong_target_shipbar_toast_{0}", Hud);
        _effectName = OfLabel("asa_effect_name_{0}", Hud);
        _effectTooltipTemplate = new("asa_effect_tootip_template", Hud);
        _effectTooltipDetails = OfLabel("asa_effect_tooltip_details_{0}", Hud);
        _activeButtonTooltipTitle = OfLabel("asa_active_tooltip_title_{0}", Hud);
        _activeButtonTooltipDetails = OfLabel("asa_active_tooltip_details_{0}", Hud);
        _disabledButtonTooltipTitle = new("asa_disabled_tooltip_title", Hud);
        _disabledButtonTooltipDetails = OfLabel("asa_disabled_tooltip_details_{0}", Hud);
        _cooldownButtonTooltipTitle = new("asa_disabled_tooltip_title", Hud);
        _cooldownButtonTooltipDetails = OfLabel("asa_disabled_tooltip_details_{0}", Hud);
        _notEnoughAsaCounterTooltipTitle = new("asa_disabled_tooltip_title", Hud);
        _notEnoughAsaCounterTooltipDetails = OfLabel("asa_not_enough_counter_tooltip_details_{0}", Hud);
        _lockedButtonTooltipTitle = new("asa_disabled_tooltip_title", Hud);
        _lockedButtonTooltipDetails = OfLabel("asa_locked_tooltip_details_{0}", Hud);
        _dockedButtonTooltipTitle = new("asa_disabled_tooltip_title", Hud);
        _dockedButtonTooltipDetails = OfLabel("asa_docked_tooltip_details_{0}", Hud);
        _destroyedButtonTooltipTitle = new("asa_disabled_tooltip_title", Hud);
        _destroyedButtonTooltipDetails = OfLabel("asa_destroyed_tooltip_details_{0}", Hud);
        _miningButtonTooltipTitle = new("asa_disabled_tooltip_title", Hud);
        _miningButtonTooltipDetails = OfLabel("asa_mining_tooltip_details_{0}", Hud);
        _capturingButtonTooltipTitle = new("asa_disabled_tooltip_title", Hud);
        _capturingButtonTooltipDetails = OfLabel("asa_capturing_tooltip_details_{0}", Hud);
        _warpingButtonTooltipTitle = new("asa_disabled_tooltip_title", Hud);
        _warpingButtonTooltipDetails = OfLabel("asa_warping_tooltip_details_{0}", Hud);
        message = "[ActivatedShipAbilitiesLocaleSettings] GenerateIdsInternal text generation is successful";
        return true;
    }

    protected override bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "No need to export global IDs.";
        return false;
    }

    static LocaleTextContext OfLabel(string identifier, string category) => new(identifier, category) { OverrideBaseIdentifier = true };
}
