using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Vantro.Orvex.ActivatedAbilities;

/// <param name="FleetPlayerData">Null for a ship that isn't built.</param>
/// <param name="AbilityLocaId">The number of the ability's texts.</param>
public record ActivatedShipAbilityTooltipParameters(VisualStyleContext? VisualStyleContext, FleetPlayerData? FleetPlayerData, bool IsUnlocked, long AbilityLocaId);

/// <summary>What tooltips say of abilities, of the effects that they have, and of buttons that are off.</summary>
public partial class ActivatedShipAbilitiesSettings
{
    /// <summary>One line about an effect: its name, how long it lasts, and what it does.</summary>
    /// <param name="entry">Used again when there is one.</param>
    public bool TryBuildEffectTooltipEntry(StatusEffect effect, ref LocaleTextContext? entry) =>
        TryGetLocaleSettings(effect.EffectType, out var texts)
        && (effect.EffectType == StatusEffectType.Detected ? TryBuildTooltipEntryNoTimer(texts, ref entry) : TryBuildEffectTooltipEntry(texts, effect, ref entry));

    public bool TryBuildEffectTooltipEntry(ActivatedShipAbilitiesLocaleSettings texts, StatusEffect effect, ref LocaleTextContext? entry)
    {
        var remaining = effect.TimerData.RemainingTime;
        var time = new LocaleTextContext(_timerLocaleSettings.GetDynamicContext(TimerTypes.Date, remaining)!) { TextParameters = GetRemainingTime(remaining) };
        object id = GetAbilityLocaId(effect.EffectType);
        var details = effect.EffectType == StatusEffectType.Debuffed ? WithTierOf(texts.EffectTooltipDetails, effect) : With(texts.EffectTooltipDetails, id);
        Copy(texts.EffectTooltipTemplate, ref entry, Localise(With(texts.EffectName, id)), Localise(time), Localise(details));
        return true;
    }

    public bool TryBuildTooltipEntryNoTimer(ActivatedShipAbilitiesLocaleSettings? texts, ref LocaleTextContext? entry)
    {
        if (texts == null)
            return false;

        Copy(texts.EffectTooltipTemplate, ref entry, Localise(texts.EffectName), Localise(texts.EffectTooltipDetails));
        return true;
    }

    /// <summary>One line about an ability: its name, whether the player has it, and what it does.</summary>
    public bool TryBuildAbilityTooltipEntry(ActivatedShipAbilityTooltipParameters? parameters, ref LocaleTextContext? entry)
    {
        if (parameters?.VisualStyleContext is not { } style)
        {
            entry = null;
            return false;
        }

        var texts = TextsOf(style);
        object subject = style.ActivatedAbilityType == ActivatedAbilityType.DebuffShip && parameters.FleetPlayerData is { } fleet ? fleet.Tier : parameters.AbilityLocaId;
        Copy(texts.EffectTooltipTemplate, ref entry, Localise(With(texts.AbilityName, parameters.AbilityLocaId)),
            Localise(parameters.IsUnlocked ? _unlockedTextContext : _lockedTextContext), Localise(With(texts.AbilityDescription, subject)));
        return true;
    }

    /// <summary>Several lines in one tooltip. The last template counts those that it has no room for.</summary>
    public LocaleTextContext? ListInOneTooltip(List<object> lines)
    {
        var templates = TooltipTemplates;
        if (lines.Count == 0)
            return null;
        if (lines.Count < templates.Length)
            return new LocaleTextContext(templates[lines.Count - 1]) { TextParameters = [.. lines] };

        var shown = templates.Length - 1;
        return new LocaleTextContext(templates[^1]) { TextParameters = [.. lines[..shown], (lines.Count - shown).ToString(CultureInfo.InvariantCulture)] };
    }

    /// <summary>Why the button of an ability is off and what it would do, or what one does that is on.</summary>
    /// <param name="hasActiveButtonTooltipOverride">False: nothing about a button that is on.</param>
    public bool TryGetActivatedAbilityTooltipLocales(long abilityId, FleetPlayerData fleet, [NotNullWhen(true)] out LocaleTextContext? header, [NotNullWhen(true)] out LocaleTextContext? description,
        bool hasActiveButtonTooltipOverride = true)
    {
        (header, description) = (null, null);
        var abilities = Abilities;
        if (!TryGetStyleContextAndLocaleSettings(abilities.GetActivatedAbilityType(abilityId), out var style, out var texts))
            return false;

        var canUse = abilities.CanUseAbility(fleet, abilityId);
        if (canUse && (!style.HasActiveButtonTooltip || !hasActiveButtonTooltipOverride))
            return false;

        object id = GetAbilityLocaId(abilityId);
        var (title, details) = canUse ? (texts.ActiveButtonTooltipTitle, texts.ActiveButtonTooltipDetails) : ReasonFor(abilityId, fleet, texts);
        header = With(title, id);
        var subject = style.ActivatedAbilityType == ActivatedAbilityType.DebuffShip ? fleet.Tier : id;
        description = canUse ? With(details, subject) : ListInOneTooltip([Localise(With(details, id)), Localise(With(texts.AbilityDescription, subject))])!;
        return true;
    }

    (LocaleTextContext Title, LocaleTextContext Details) ReasonFor(long abilityId, FleetPlayerData fleet, ActivatedShipAbilitiesLocaleSettings texts)
    {
        var abilities = Abilities;
        return !abilities.IsAbilityUnlocked(fleet, abilityId) ? (texts.LockedButtonTooltipTitle, texts.LockedButtonTooltipDetails)
            : fleet.CurrentState == FleetState.Destroyed ? (texts.DestroyedButtonTooltipTitle, texts.DestroyedButtonTooltipDetails)
            : fleet.CurrentState == FleetState.Docked && !abilities.WorksInDock(abilityId) ? (texts.DockedButtonTooltipTitle, texts.DockedButtonTooltipDetails)
            : WayPlanner.ObstacleOf(fleet) == WayObstacle.NoCaptain ? (texts.DisabledButtonTooltipTitle, _noCaptainButtonTooltipDetails)
            : fleet.IsMining ? (texts.MiningButtonTooltipTitle, texts.MiningButtonTooltipDetails)
            : fleet.CurrentState == FleetState.Capturing ? (texts.CapturingButtonTooltipTitle, texts.CapturingButtonTooltipDetails)
            : fleet.IsInWaveDefense ? (texts.DisabledButtonTooltipTitle, _inWaveDefenseButtonTooltipDetails)
            : fleet.CurrentState == FleetState.Warping ? (texts.WarpingButtonTooltipTitle, texts.WarpingButtonTooltipDetails)
            : fleet.Ship is { } ship && abilities.IsInCooldown(EntityType.DeployedFleet, ship.ID, abilityId) ? (texts.CooldownButtonTooltipTitle, texts.CooldownButtonTooltipDetails)
            : abilities.GetAbilityCostType(abilityId) == ActivatedAbilityCostType.Counter && !abilities.HaveEnoughCounterForAbility(fleet, fleet.ID, abilityId)
                ? (texts.NotEnoughAsaCounterTooltipTitle, texts.NotEnoughAsaCounterTooltipDetails)
            : !abilities.HasTarget(fleet, abilityId) ? (texts.DisabledButtonTooltipTitle, _noTargetButtonTooltipDetails)
            : (texts.DisabledButtonTooltipTitle, texts.DisabledButtonTooltipDetails);
    }

    /// <summary>Seconds, minutes, hours and days.</summary>
    static object[] GetRemainingTime(TimeSpan time) => [time.Seconds, time.Minutes, time.Hours, time.Days];

    /// <summary>How hard a fleet is hit depends on its tier.</summary>
    static LocaleTextContext WithTierOf(LocaleTextContext details, StatusEffect effect) =>
        effect.EntityType == EntityType.DeployedFleet && DeploymentManager.Instance.GetDeployedFleet(effect.EntityId) is { } fleet ? With(details, fleet.Tier) : details;

    static void Copy(LocaleTextContext template, ref LocaleTextContext? entry, params object[] parameters)
    {
        if (entry == null)
            entry = new LocaleTextContext(template);
        else
            entry.ValueCopy(template, false);
        entry.TextParameters = parameters;
    }

    static LocaleTextContext With(LocaleTextContext text, object parameter) => new(text) { IdentifierParameters = [parameter] };

    static string Localise(LocaleTextContext text) => Localizer.Localise(text, false, TextLocalizer.TextCase.Default);
}
