using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Combat.ScanTargetScreen;

/// <summary>What a deep scan of the target has found out: where its owner lives. Its button tells it, and leads there.</summary>
public class DeepScanResultWidget : Widget<AbilityMetaData>, IDataContextProvider, IActionHandler
{
    const long Unknown = -1;

    [Stored] GenericButtonWidget _button;
    [Stored] TooltipActionTrigger _tooltipActionTrigger;

    /// <summary>{0} is the system.</summary>
    [Stored] LocaleTextContext _successfulScanContext = new("deep_scan_found", PreScanLocaleSettings.PreScanCategory);
    [Stored] LocaleTextContext _failedScanContext = new("deep_scan_hidden", PreScanLocaleSettings.PreScanCategory);
    [Stored] ActionLocaleSetting _actionLocaleSetting;

    readonly LocaleTextContext _systemName = new("title_{0}", "entity");

    /// <summary>Shows the explanation as if the player had asked for it.</summary>
    public void Open() => _tooltipActionTrigger.OnPointerClick(null);

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => ActionStatus.Ready;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (type != ActionType.View)
            return false;

        NavigationSectionManager.ChangeNavigationSection(SectionID.Navigation_System, FindSystem(((AbilityMetaData)target).DeepScanData));
        return true;
    }

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, behaviourMask, callback);

    protected override void OnDidBindContext()
    {
        _button.OverrideInteractable(m_context.IsSuccessful);
        if (!m_context.IsSuccessful)
        {
            _tooltipActionTrigger.Description = _failedScanContext;
            _tooltipActionTrigger.SetupAction(null, null, []);
            return;
        }

        if (GameWorldManager.Instance.TryGetGalaxyNode(FindSystem(m_context.DeepScanData), out var system))
            _systemName.IdentifierParameters = [system.TranslationId ?? 0];
        _tooltipActionTrigger.Description = new LocaleTextContext(_successfulScanContext) { TextParameters = [LocaleUtilities.Localize(_systemName, false, false)] };
        _tooltipActionTrigger.SetupAction(this, m_context, _actionLocaleSetting, []);
    }

    /// <summary>Whoever has no station is looked for where the player is.</summary>
    static long FindSystem(DeepScanResponse? found)
    {
        if (found is { StarbaseSystemID: not Unknown and var home })
            return home;
        var active = SystemManager.Instance.ActiveSystemId;
        return GameWorldManager.Instance.TryGetGalaxyNode(active, out _) ? active : Unknown;
    }
}
