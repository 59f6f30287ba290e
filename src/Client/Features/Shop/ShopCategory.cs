using Vantro.Client.Core;

namespace Vantro.Orvex.Shop;

[NotBuilt]
public enum ShopCategory
{
    Lumerac, Resources, Chests, Refining, Refining_Artifacts, Consumables
}
