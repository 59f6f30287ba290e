namespace Vantro.Orvex.Shop;

public sealed class ShopShowcaseViewControllerSample : ScreenSample
{
    public override object Make() => ShopListViewControllerSample.MakeContext();
}
