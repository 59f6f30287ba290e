namespace Vantro.Orvex.Shop;

/// <summary>A shelf on which nothing lies: it says what it is for, and which ship brings such things.</summary>
public sealed class RefinerySample : ScreenSample
{
    public override object Make()
    {
        var context = ShopListViewControllerSample.MakeContext("Shop/RefineryShelves");
        context.BundleGroup = context.SupportedBundleGroups!.GetBundleGroupForCategory(ShopCategory.Refining_YVQ);
        context.PlayerChests = [];
        return context;
    }
}
