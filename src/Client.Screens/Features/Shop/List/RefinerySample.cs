using Vantro.Client.UI;

namespace Vantro.Orvex.Shop;

public sealed class RefinerySample : ScreenSample
{
    public override object Make() => ShopListViewControllerSample.MakeContext();
}
