using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.ActivatedAbilities;

/// <summary>How abilities of ships are shown wherever they appear: their buttons, icons, effects and texts.</summary>
public partial class ActivatedShipAbilitiesSettings : SettingsAsset
{
    const int Templates = 5;

    [Stored] VisualStyleContext[] _visualStyleContexts = [];

    /// <summary>The first is for one effect, the next for two, and so on.</summary>
    [Stored] LocaleTextContext[] _tooltipTemplates = [];
    [Stored] TimerLocaleSettings _timerLocaleSettings = SettingsAsset.Create<TimerLocaleSettings>();
    [Stored] LocaleTextContext _lockedTextContext = new("asa_locked", "hud");
    [Stored] LocaleTextContext _unlockedTextContext = new("asa_unlocked", "hud");
    [Stored] ActivatedShipAbilitiesLocaleSettings _standardLocaleSettings = null!;

    /// <summary>A fleet in a wave defense has other things to do.</summary>
    [Stored] LocaleTextContext _inWaveDefenseButtonTooltipDetails = new("asa_wave_defense_tooltip_details", "hud");
    [Stored] LocaleTextContext _noTargetButtonTooltipDetails = new("asa_no_target_tooltip_details", "hud");
    [Stored] LocaleTextContext _noCaptainButtonTooltipDetails = new("fleet_orders_error_17", "shared_common");

    /// <summary>Abilities that a target's panel offers also while they can't be used.</summary>
    [Stored] List<long> _showAbilitiesInObjectViewerIfCanNotUse = [];
    [Stored] List<long> _abilitiesThatRemovePeaceShield = [];

    public LocaleTextContext[] TooltipTemplates => _tooltipTemplates is { Length: > 0 } ? _tooltipTemplates
        : _tooltipTemplates = [.. Enumerable.Range(1, Templates).Select(static count => new LocaleTextContext($"active_effects_aggregate_tooltip_{count}", "hud"))];
    static ActivatedAbilityManager Abilities => ActivatedAbilityManager.Instance;

    public bool TryGetStyleContextAbilityType(ActivatedAbilityType type, [NotNullWhen(true)] out VisualStyleContext? style) =>
        (style = Array.Find(_visualStyleContexts, known => known.ActivatedAbilityType == type)) != null;

    public bool TryGetStyleContextByStatusEffect(StatusEffectType type, [NotNullWhen(true)] out VisualStyleContext? style) =>
        (style = Array.Find(_visualStyleContexts, known => known.StatusEffectType == type)) != null;

    public bool TryGetStyleContextAndLocaleSettings(ActivatedAbilityType type, [NotNullWhen(true)] out VisualStyleContext? style,
        [NotNullWhen(true)] out ActivatedShipAbilitiesLocaleSettings? texts)
    {
        texts = TryGetStyleContextAbilityType(type, out style) ? TextsOf(style) : null;
        return style != null && texts != null;
    }

    public bool TryGetStyleContextAndLocaleSettings(StatusEffectType type, [NotNullWhen(true)] out VisualStyleContext? style,
        [NotNullWhen(true)] out ActivatedShipAbilitiesLocaleSettings? texts)
    {
        texts = TryGetStyleContextByStatusEffect(type, out style) ? TextsOf(style) : null;
        return style != null && texts != null;
    }

    public bool TryGetLocaleSettings(ActivatedAbilityType type, [NotNullWhen(true)] out ActivatedShipAbilitiesLocaleSettings? texts) => TryGetStyleContextAndLocaleSettings(type, out _, out texts);
    public bool TryGetLocaleSettings(StatusEffectType type, [NotNullWhen(true)] out ActivatedShipAbilitiesLocaleSettings? texts) => TryGetStyleContextAndLocaleSettings(type, out _, out texts);

    /// <summary>The number of its texts; -1 when there are none.</summary>
    public long GetAbilityLocaId(long abilityId) => Abilities.GetActivatedAbilityLocaId(abilityId);

    /// <inheritdoc cref="GetAbilityLocaId(long)"/>
    public long GetAbilityLocaId(ActivatedAbilityType type) => Abilities.GetActivatedAbilityLocaId(type);

    /// <inheritdoc cref="GetAbilityLocaId(long)"/>
    public long GetAbilityLocaId(StatusEffectType type) => TryGetStyleContextByStatusEffect(type, out var style) ? GetAbilityLocaId(style.ActivatedAbilityType) : -1;

    public bool ShouldForceShowAbilityObjectViewerButtonIfCanNotUse(long abilityId) => _showAbilitiesInObjectViewerIfCanNotUse.Contains(abilityId);
    public bool DoesAbilityRemovePeaceShield(long abilityId) => _abilitiesThatRemovePeaceShield.Contains(abilityId);

    ActivatedShipAbilitiesLocaleSettings TextsOf(VisualStyleContext style) => style.CustomLocaleSettings == null ? _standardLocaleSettings : style.CustomLocaleSettings;
}
