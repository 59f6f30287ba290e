using System;

namespace Vantro.Orvex.AwayTeams;

/// <summary>The button that calls a team back early. That gets cheaper by the minute.</summary>
public class CallBackWidget : Widget<Job>
{
    [Stored] GenericButtonWidget _button;

    /// <summary>Runs when the server has answered.</summary>
    public Action<bool, ActionBehaviour>? Done { get; set; }

    protected override int ReactiveFlags => Job.DirtyFlagsConsts.SPEEDUP_COST;

    protected override void OnDidBindContext() => OnClick(_button, OnClicked);
    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var price = m_context.GetInstantCost()?.Cost;
        _button.OverrideLayout(price is { Amount: > 0 } ? ButtonLayoutType.LabelAndCost : ButtonLayoutType.LabelOnly);
        if (price is { Amount: > 0 })
            _button.OverrideResourceContext(price);
    }

    void OnClicked() => AwayTeamsManager.Instance.RequestAction(m_context, ActionType.Claim, 0, ActionBehaviour.Speedup | ActionBehaviour.RequestConfirmation, Done);
}
