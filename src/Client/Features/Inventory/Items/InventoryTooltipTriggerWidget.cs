/*
 * Fills a tooltip, and the action trigger beside it if there is one, from the item that is bound
 * to the widget. Both triggers follow the binding: binding turns them on and then writes the
 * texts, and releasing the item turns them off. SetWidgetData builds the texts first and then
 * decides whether a use of the item is offered.
 */
namespace Vantro.Orvex.Inventories;

/// <summary>Explains a thing when the player clicks it, and offers what can be done with it.</summary>
public class InventoryTooltipTriggerWidget : Widget<InventoryItem>
{
    [Stored] bool _useShortName;
    [Stored] bool _useShortDescription;
    [Stored] TooltipTrigger _tooltipTrigger;
    [Stored(Optional = true)] TooltipActionTrigger? _tooltipActionTrigger;
    [Stored(Optional = true)] ActionLocaleSetting? _actionLocaleSetting;

    /// <summary>Whoever can't refine yet isn't sent there.</summary>
    bool LacksRefinery => m_context.ResourceSpec?.Subtype is ResourceSubtype.RawMaterial or ResourceSubtype.RefinedMaterial
        && StarbaseManager.Instance.OrNull()?.GetRefineryModuleData() is { CurrentLevel: < 1 };

    protected override void OnStarted()
    {
        // An item bound before the start has already turned the triggers on, so they go off only
        // when there is none.
        if (m_context == null)
            Switch(false);
    }

    protected override void OnDidBindContext()
    {
        Switch(true);
        SetWidgetData();
    }

    protected override void OnAboutToReleaseContext() => Switch(false);

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (m_context.IdRefs is not { } ids)
            return;

        var texts = InventoryItemLocaleSettings.SharedSettings;
        // Only buffs bring values of their own; for anything else this stays null and Of keeps the
        // parameters that the text came with.
        object[]? worth = m_context.ConsumableSpec is { ConsumableType: ConsumableType.Buff } boost ? ConsumableManager.ValuesOf(boost) : null;
        _tooltipTrigger.Header = Of(texts.GetTooltipNameContext(m_context, _useShortName, null, true));
        // An officer's tooltip wins and is used as it comes; only the general description passes
        // through Of.
        _tooltipTrigger.Description = texts.GetOfficerTooltip(m_context, _useShortDescription) ?? Of(texts.GetTooltipDescriptionContext(m_context, _useShortDescription, false));
        if (_tooltipActionTrigger == null)
            return;

        // Clearing the action in the other case matters because the trigger would otherwise keep
        // the use of an item bound earlier.
        if (Hub.InventoryManager.HasUse(m_context) && !LacksRefinery)
            _tooltipActionTrigger.SetupAction(Hub.InventoryManager, m_context, _actionLocaleSetting, InventoryManager.WordsOfUse(m_context));
        else
            _tooltipActionTrigger.SetupAction(null, null, null, null);

        LocaleTextContext? Of(LocaleTextContext? text)
        {
            if (text != null)
                (text.IdentifierParameters, text.TextParameters) = ([ids.LocaId], worth ?? text.TextParameters);
            return text;
        }
    }

    void Switch(bool isOn)
    {
        _tooltipTrigger.Enabled = isOn;
        if (_tooltipActionTrigger != null)
            _tooltipActionTrigger.Enabled = isOn;
    }
}
