using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Fleets;

/// <summary>Brings ships out of the hangar into drydocks that stand empty.</summary>
internal sealed class Berths(Ships ships, StarbaseModules modules)
{
    private const string Drydock = "Drydock";

    public void Fill(Player player)
    {
        var built = modules.Of(player).Where(module => modules.Specs[module.Id].Type == Drydock).Select(module => (int)module.Id);
        foreach (var (ship, drydock) in ships.InHangar(player).Zip(built.Except(ships.DrydocksOf(player)).Order().ToList()))
        {
            ships.Berth(player, ship, drydock);
        }
    }
}
