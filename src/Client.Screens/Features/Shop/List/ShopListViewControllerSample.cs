/*
 * Makes a shop context filled with sample shelves and cards; RefinerySample also starts from
 * MakeContext, with other shelves, and then replaces the group and the offers.
 */
using System.Linq;

namespace Vantro.Orvex.Shop;

public sealed class ShopListViewControllerSample : ScreenSample
{
    public override object Make() => MakeContext();

    /// <summary>Has an offer of each kind, the third of which is looked at.</summary>
    public static ShopSectionContext MakeContext(string shelves = "Shop/Shelves")
    {
        var context = ShopSectionContext.GenerateContext(ShopSceneManager.Instance);
        context.SupportedBundleGroups = PackagedResources.Require<BundleGroupConfigList>(shelves);
        context.BundleGroup = context.SupportedBundleGroups![0];
        context.PlayerChests = ShopCards.Make().ToList();
        // Needs at least three cards, or the index throws.
        context.TargetBundle = context.PlayerChests[2];
        return context;
    }
}
