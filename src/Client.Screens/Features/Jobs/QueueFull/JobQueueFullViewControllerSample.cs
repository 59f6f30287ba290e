namespace Vantro.Orvex.Inventories;

public sealed class JobQueueFullViewControllerSample : ScreenSample
{
    public override object Make() => new JobQueueFullPopupContext
    {
        JobType = JobType.StarbaseConstruction, NextActionRequestParams = new ActionRequestParams(null, ActionType.Upgrade, -1, ActionBehaviour.Default)
    };
}
