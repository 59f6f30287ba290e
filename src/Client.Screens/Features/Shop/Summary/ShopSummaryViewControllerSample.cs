namespace Vantro.Orvex.Shop;

/// <summary>The first of three crates.</summary>
public sealed class ShopSummaryViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = Crates.Offer(Crates.Supply);
        context.AllItemsList = [[Crates.Resource(2, 250)], [Crates.Resource(5, 40)], [Crates.Resource(2, 1250), Crates.Resource(303, 1), Crates.Resource(311, 1), Crates.Resource(1, 5)]];
        return context;
    }
}
