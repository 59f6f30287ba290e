namespace Vantro.Orvex.Alliances;

/// <summary>An alliance on its way to the next level.</summary>
public sealed class AllianceContributionViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = AllianceSamples.Own();
        context.Profile!.ContributionProgressData = new LerpableProgressData(620, 0, 1000);
        context.Profile.LevelSpec = AllianceManager.Instance.GetLevelDetail(context.Profile.Level);
        return context;
    }
}
