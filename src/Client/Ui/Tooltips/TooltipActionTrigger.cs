using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>A trigger whose tooltip also offers what can be done with the element.</summary>
public class TooltipActionTrigger : TooltipTrigger, ITooltipActionContext
{
    IActionHandler? _actionHandler;
    IList<IActionData>? _actionTargets;
    IList<ActionLocaleSetting>? _actionSettings;
    object[]? _buttonContextIdentifierParameters;

    public IActionHandler? Owner => _actionHandler;
    public IActionData? Target => _actionTargets?.FirstOrDefault();
    public IList<IActionData>? Targets => _actionTargets;
    public ActionLocaleSetting? ActionSettings => _actionSettings?.FirstOrDefault();
    public IList<ActionLocaleSetting>? ActionSettingsList => _actionSettings;
    public object[]? ButtonContextIdentifierParameters => _buttonContextIdentifierParameters;

    public void SetupAction(IActionHandler? actionHandler, IActionData? actionTarget, ActionLocaleSetting? actionSettings, object[]? buttonContextIdentifierParameters)
    {
        SetupAction(actionHandler, actionTarget, actionSettings == null ? null : [actionSettings]);
        _buttonContextIdentifierParameters = buttonContextIdentifierParameters;
    }

    /// <summary>Several actions on one thing.</summary>
    public void SetupAction(IActionHandler? actionHandler, IActionData? actionTarget, IList<ActionLocaleSetting>? actionSettings)
    {
        _actionHandler = actionHandler;
        _actionSettings = actionSettings;
        _actionTargets = actionTarget is null ? null : Enumerable.Repeat(actionTarget, actionSettings?.Count ?? 0).ToList();
    }

    /// <summary>Offers one action on each thing, or all of them on the only one.</summary>
    public void SetupActions(IActionHandler? actionHandler, IList<IActionData> actionTargets, IList<ActionLocaleSetting>? actionSettings)
    {
        if (actionTargets is not { Count: > 0 })
        {
            Debug.LogError("TooltipActionTrigger:SetupAction() No Action Targets specified");
            return;
        }

        SetupAction(actionHandler, actionTargets[0], actionSettings);
        if (actionTargets.Count == _actionTargets?.Count)
            _actionTargets = actionTargets;
        else if (actionTargets.Count > 1)
            Debug.LogError("TooltipActionTrigger:SetupAction() Number of Action Targets does not match number of ActionLocaleSettings. Defaulting to first ActionTarget");
    }
}
