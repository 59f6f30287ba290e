using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Fleets;

/// <summary>Mends ships in their drydock. It takes no time yet, only the resources that <see cref="Ships"/> quotes.</summary>
internal sealed class Repairs(ServerClock clock, Ships ships, ResourceStock resources)
{
    private const long Lumerac = 1;
    private const double DamageForOneLumerac = 40;

    public void Mend(Player player, long fleet, bool atOnce)
    {
        if (!ships.HasFleet(player, fleet))
        {
            throw OrderRefused.NotYourFleet();
        }

        if (ships.IsOut(fleet))
        {
            throw OrderRefused.NotNow();
        }

        var crew = ships.In(fleet);
        var cost = atOnce ? new Dictionary<long, long> { [Lumerac] = (long)Math.Ceiling(crew.Sum(ship => ship.Damage) / DamageForOneLumerac) } : Ships.RepairCost(crew);
        if (!resources.TryPay(player, cost))
        {
            throw OrderRefused.CantPay();
        }

        crew.ForEach(ship => ships.Store(ship with { Damage = 0, ShieldDamage = 0, Changed = clock.Now }));
    }
}
