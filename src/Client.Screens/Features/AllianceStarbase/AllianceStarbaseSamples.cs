namespace Vantro.Orvex.Alliances;

public sealed class AllianceStarbaseViewControllerSample : ScreenSample
{
    public override object Make() => AllianceStarbaseManager.Instance.GetASBManagerContext();
}

public sealed class AllianceStarbaseBuildViewControllerSample : ScreenSample
{
    public override object Make() => AllianceStarbaseManager.Instance.GetBuildASBContext();
}
