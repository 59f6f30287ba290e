namespace Vantro.Orvex.Treasury;

public class TreasurySectionDirector : SectionDirectorLoadAndShow
{
    protected override object InitializeLocalContext(SectionStorage storage) => new TreasurySectionContext(TreasuryManager.Instance.GetTreasuryData());
}
