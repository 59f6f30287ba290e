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

    /// <summary>Value and chance of each.</summary>
    object[]? AbilityValues()
    {
        if (m_context.CaptainsManeuver is not { } maneuver || m_context.OfficerAbility is not { } ability)
            return null;
        object[] values = [maneuver.Value, maneuver.Chance, ability.Value, ability.Chance];
        return m_context.BelowDeckAbility is { } belowDeck ? [.. values, belowDeck.Value, belowDeck.Chance] : values;
    }
}
