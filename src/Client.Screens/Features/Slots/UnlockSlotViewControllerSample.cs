namespace Vantro.Orvex.Slots;

public sealed class UnlockSlotViewControllerSample : ScreenSample
{
    public override object Make() => new UnlockSlotPopupContext(SpecManager.Instance.GetWorkerSlotSpecOfJobType(JobType.StarbaseConstruction)!, 1, null);
}
