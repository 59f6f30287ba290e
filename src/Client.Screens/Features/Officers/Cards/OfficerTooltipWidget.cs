using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Officers;

/// <summary>Tells of an officer in a tooltip, perhaps with something to do with him.</summary>
public class OfficerTooltipWidget : Widget<Officer>
{
    [Stored] OfficersLocaleSettings _localeSettings = null!;
    [Stored] TooltipTrigger _tooltipTrigger = null!;
    [Stored(Optional = true)] TooltipActionTrigger? _tooltipActionTrigger;
    [Stored] ActionType _tooltipAction;
    [Stored] bool _useShortDescription;

    protected override void OnDidBindContext()
    {
        var isHostile = m_context.OwningFleetType == DeployedFleetType.NpcInstantiated;
        object[] id = [m_context.Spec.IdRefs.LocaId];
        _tooltipTrigger.Header = new LocaleTextContext(isHostile ? _localeSettings.NpcName : _localeSettings.GetOfficerName(true)) { IdentifierParameters = id };
        _tooltipTrigger.Description = new LocaleTextContext(isHostile ? _localeSettings.NpcTooltipDescription : _localeSettings.GetTooltipDescription(_useShortDescription))
        {
            IdentifierParameters = id, TextParameters = AbilityValues()
        };
        if (_tooltipActionTrigger != null && m_provider is IActionHandler handler && _localeSettings.TryGetActionSettings(_tooltipAction, out var settings))
            _tooltipActionTrigger.SetupAction(handler, m_context, settings, null);
    }

    /// <summary>Value and chance of each, then what he does as a captain and on the bridge in words.</summary>
    object[]? AbilityValues() => m_context is { CaptainsManeuver: { } maneuver, OfficerAbility: { } ability }
        ? [maneuver.Value, maneuver.Chance, ability.Value, ability.Chance, m_context.BelowDeckAbility?.Value ?? 0, m_context.BelowDeckAbility?.Chance ?? 0, Describe(maneuver), Describe(ability)]
        : null;

    LocaleTextContext Describe(IBuffData ability) =>
        new(_localeSettings.AbilityShortDescription) { IdentifierParameters = [ability.LocaId], TextParameters = [(float)ability.Value, ability.Chance] };
}
