using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Fleets;

/// <summary>Brings ships out of the hangar into drydocks that stand empty.</summary>
internal sealed class Berths(Ships ships, StarbaseModules modules)
{
    private const int FirstDrydock = 17;
    private const int LastDrydock = 24;

    public void Fill(Player player)
    {
        var free = Enumerable.Range(FirstDrydock, LastDrydock - FirstDrydock + 1).Except(ships.DrydocksOf(player)).Where(drydock => modules.LevelOf(player, drydock) > 0);
        foreach (var (ship, drydock) in ships.InHangar(player).Zip(free.ToList()))
        {
            ships.Berth(player, ship, drydock);
        }
    }
}
