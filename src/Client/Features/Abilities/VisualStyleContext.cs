using System;

namespace Vantro.Orvex.ActivatedAbilities;

public enum AbilityEffectCategory
{
    Utility, Buff, Debuff
}

/// <summary>What is seen at a fleet of the fleet bar while an effect lasts.</summary>
public enum AbilityVFX
{
    None, CloakingVfx, DetectedVfx
}

/// <summary>How one kind of ability is shown, and the effect that it has.</summary>
[Serializable]
public class VisualStyleContext
{
    [Stored] ActivatedAbilityType _activatedAbilityType;
    [Stored] StatusEffectType _statusEffectType;

    /// <summary>The context whose icon stands for the ability everywhere.</summary>
    [Stored] GenericButtonContext _actionPanelButtonContext = new();
    [Stored] GenericButtonContext _objectViewerButtonContext = new();
    [Stored] AbilityVFX _abilityVFX;
    [Stored] AbilityEffectCategory _abilityEffectCategory = AbilityEffectCategory.Buff;

    /// <summary>Also a button that can be pressed explains itself.</summary>
    [Stored] bool _hasActiveButtonTooltip;

    /// <summary>Whoever may not be attacked is spared by it too.</summary>
    [Stored] bool _respectsPvpTargetEngageRules;

    /// <summary>The button at its target says the price.</summary>
    [Stored] bool _showCost;

    /// <summary>Using it leads to another section.</summary>
    [Stored] bool _isTriggeringSectionChange;

    /// <summary>Takes the place of the texts that all have.</summary>
    [Stored(Optional = true)] ActivatedShipAbilitiesLocaleSettings? _customLocaleSettings;

    public ActivatedAbilityType ActivatedAbilityType => _activatedAbilityType;
    public StatusEffectType StatusEffectType => _statusEffectType;
    public GenericButtonContext ActionPanelButtonContext => _actionPanelButtonContext;
    public GenericButtonContext ObjectViewerButtonContext => _objectViewerButtonContext;
    public AbilityVFX VFXAnimationID => _abilityVFX;
    public AbilityEffectCategory AbilityEffectCategory => _abilityEffectCategory;
    public bool HasActiveButtonTooltip => _hasActiveButtonTooltip;
    public bool RespectsPvpTargetEngageRules => _respectsPvpTargetEngageRules;
    public bool ShowCost => _showCost;
    public bool IsTriggeringSectionChange => _isTriggeringSectionChange;
    public ActivatedShipAbilitiesLocaleSettings? CustomLocaleSettings => _customLocaleSettings;
}
