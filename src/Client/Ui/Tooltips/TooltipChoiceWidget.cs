using System;

namespace Vantro.Client.UI;

/// <summary>One of several things that can be done about what a tooltip explains.</summary>
public sealed record TooltipChoice(IActionHandler Owner, IActionData Target, ActionLocaleSetting Action, Action Close);

/// <summary>The button of a choice. What can't be done now is off.</summary>
public class TooltipChoiceWidget : Widget<TooltipChoice>
{
    [Stored] GenericButtonWidget _button;

    protected override void OnDidBindContext() => OnClick(_button, Choose);

    protected override void SetWidgetData()
    {
        _button.Present(DataProvider, new GenericButtonContext(m_context.Action.DefaultButtonContext));
        var status = m_context.Owner.GetGenericActionStatus(m_context.Target, m_context.Action.ActionType, m_context.Action.SupportedBehaviours);
        if (status == ActionStatus.Unknown)
            status = m_context.Target.GetActionStatus(m_context.Action.ActionType);
        _button.OverrideInteractable(status >= ActionStatus.Ready);
    }

    void Choose()
    {
        // The tooltip lets go of its choices when it closes.
        var (owner, target, action, close) = m_context;
        close();
        owner.RequestAction(target, action.ActionType, 1, action.SupportedBehaviours, null);
    }
}
