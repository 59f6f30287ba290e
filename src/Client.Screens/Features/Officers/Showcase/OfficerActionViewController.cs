namespace Vantro.Orvex.Officers;

/// <summary>Raises, promotes and teaches the officer whom the player looks at.</summary>
public class OfficerActionViewController : ActionViewController<OfficerInventorySectionContext>
{
    /// <summary>An officer answers alike without the rank for the next trait and with one to learn. Those who have a trait may learn more of it meanwhile.</summary>
    public override ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        type == ActionType.UpgradeTrait && target is Officer { State: not OfficerState.Locked } officer && !officer.CheckHasRequiredRank() && !officer.CheckHasUpgradableTrait()
            ? ActionStatus.Disabled_Requirement
            : base.GetGenericActionStatus(target, type, behaviourMask);

    protected override IActionData? GetTarget() => CanvasContext.CurrentInventoryItem?.Officer;

    protected override void AboutToShow()
    {
        Hear(CanvasContext.DirtyFlagsObservable, OnContextUpdated, InventorySectionContext.DirtyFlags.Selection | OfficerInventorySectionContext.DirtyFlagsConsts.ActionCost);
        BindTarget();
    }

    void OnContextUpdated(int flags) => BindTarget();
}
