namespace Vantro.Orvex.Treasury.TreasuryUI;

public class TreasuryViewControllerSample : ScreenSample
{
    public override object Make() => new TreasurySectionContext(TreasuryManager.Instance.GetTreasuryData());
}
