/*
 * Gives the screen sample a newly made LoyaltySectionContext to show.
 */
namespace Vantro.Orvex.Loyalty;

public class LoyaltyViewControllerSample : ScreenSample
{
    public override object Make() => new LoyaltySectionContext();
}
