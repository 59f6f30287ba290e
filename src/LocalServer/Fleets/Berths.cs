using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Scanning;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Fleets;

/// <summary>Brings ships out of the hangar into drydocks that stand empty.</summary>
internal sealed class Berths(Ships ships, StarbaseModules modules, StationGlance glance, ActiveBuffs buffs)
{
    private const string Drydock = "Drydock";

    public IEnumerable<int> BuiltBy(Player player) => modules.Of(player).Where(module => modules.Specs[module.Id].Type == Drydock).Select(module => (int)module.Id).Order();

    public void Fill(Player player)
    {
        var filled = ships.InHangar(player).Zip(BuiltBy(player).Except(ships.DrydocksOf(player)).ToList()).ToList();
        if (filled.Count > 0)
        {
            // Whoever becomes captain there may make the ship stronger.
            buffs.Change(player, () => filled.ForEach(place => ships.Berth(player, place.First, place.Second)));
            // The station's docks are seen from outside.
            glance.Tell(player);
        }
    }
}
