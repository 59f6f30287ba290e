using System.Linq;

namespace Vantro.Orvex.Shop;

public sealed class AllianceChestShopViewControllerSample : ScreenSample
{
    /// <summary>The gift for newcomers and a crate of each kind that members give.</summary>
    public override object Make()
    {
        var context = ShopListViewControllerSample.MakeContext();
        var givers = AllianceSamples.Alliance(0).Members.Values.ToList();
        context.PlayerChests = [ShopCards.Make().First(), .. Enumerable.Range(1, 3).Select(kind => Crate(kind, givers[kind].UserId))];
        return context;
    }

    static Bundle Crate(int kind, string giver) => Bundle.GenerateAllianceBundleData(new InventoryItem
    {
        Type = InventoryItemType.InventoryChest, Count = 1, CommonParams = new CommonInventoryItemParams { Id = kind, RefId = kind },
        ChestParams = new ChestInventoryItemParams { BuyerId = giver, IdRefs = new IdRefs { ArtId = kind, LocaId = kind } }
    })!;
}
