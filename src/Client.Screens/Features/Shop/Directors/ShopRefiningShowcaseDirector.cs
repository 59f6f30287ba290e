namespace Vantro.Orvex.Shop;

/// <summary>The screen of an offer of the refinery, beside what the refinery can do.</summary>
public class ShopRefiningShowcaseDirector : ShopShowcaseDirector
{
    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (_shopSectionContext is { } context)
            context.StatsProvider = StarbaseManager.Instance.GetRefineryModuleData();
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }
}
