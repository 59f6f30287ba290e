using Vantro.Client.Core;

namespace Vantro.Orvex.ShipScrapping;

[NotBuilt]
public class ShipScrappingManager
{
    public static ShipScrappingManager Instance { get; } = new();

    public void ScrapShip(long shipId)
    {
    }
}
