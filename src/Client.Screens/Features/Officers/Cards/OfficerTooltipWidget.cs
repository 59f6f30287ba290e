namespace Vantro.Orvex.Officers;

/// <summary>Tells of an officer in a tooltip, perhaps with something to do about them.</summary>
public class OfficerTooltipWidget : Widget<Officer>
{
    [Stored] OfficersLocaleSettings _localeSettings;
    [Stored] TooltipTrigger _tooltipTrigger;
    [Stored(Optional = true)] TooltipActionTrigger? _tooltipActionTrigger;
    [Stored] ActionType _tooltipAction;
    [Stored] bool _useShortDescription;

    protected override void OnDidBindContext()
    {
        var isHostile = m_context.OwningFleetType == DeployedFleetType.NpcInstantiated;
        object[] id = [m_context.Spec.IdRefs.LocaId];
        _tooltipTrigger.Header = new LocaleTextContext(isHostile ? _localeSettings.NpcName : _localeSettings.GetOfficerName(true)) { IdentifierParameters = id };
        _tooltipTrigger.Description = isHostile ? new LocaleTextContext(_localeSettings.NpcTooltipDescription) { IdentifierParameters = id }
            : _localeSettings.DescribeInTooltip(m_context, _useShortDescription) ?? new LocaleTextContext(_localeSettings.GetTooltipDescription(true)) { IdentifierParameters = id };
        if (_tooltipActionTrigger != null && m_provider is IActionHandler handler && _localeSettings.TryGetActionSettings(_tooltipAction, out var settings))
            _tooltipActionTrigger.SetupAction(handler, m_context, settings, null);
    }
}
