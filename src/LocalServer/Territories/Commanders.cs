using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Territories;

/// <summary>Where the alliances that the server leads fight, and how hard. It follows from the place and the hour alone.</summary>
internal sealed class Commanders(Takeovers takeovers, TerritoryMap map, AllianceBook alliances, AllianceRules rules, AccountBook accounts)
{
    /// <summary>The share of the fights they could join that they do join, in percent.</summary>
    private const int Eagerness = 45;

    /// <summary>One in so many alliances that have enough wants another territory all the same, and would give up a smaller one for it.</summary>
    private const int Greed = 3;

    // Alliances are at their best once in a while, and at their worst as often: every territory changes hands some day.
    private const double LeastZeal = 0.4;
    private const double ZealRange = 1.1;
    private const double ZealOfALevel = 0.04;

    /// <summary>The alliances that take part, with the points that each will have at the end.</summary>
    public IEnumerable<(Alliance Alliance, int Aim)> SidesOf(int instance, Takeover takeover)
    {
        var owner = takeovers.OwnerOf(instance, takeover.Territory);
        foreach (var alliance in alliances.All(instance).Where(IsLedByServer))
        {
            var mood = (uint)KeyHash.Of($"{alliance.Id} {takeover.Territory.Key} {WireTime.Write(takeover.Starts)}");
            if (alliance.Id == owner || (mood % 100 < Eagerness && CouldJoin(alliance, takeover.Territory, mood / Eagerness % Greed == 0)))
            {
                var zeal = LeastZeal + ZealRange * (mood / 100 % 1000 / 1000.0) + ZealOfALevel * alliance.Level;
                yield return (alliance, (int)(map.ZealOf(takeover.Territory) * zeal));
            }
        }
    }

    private bool CouldJoin(Alliance alliance, Territory territory, bool isGreedy)
    {
        var owned = takeovers.Owned(alliance);
        return Takeovers.IsNextTo(territory, owned) && (isGreedy || owned.Union(takeovers.Contested(alliance)).Count() < takeovers.RoomOf(alliance));
    }

    private bool IsLedByServer(Alliance alliance) =>
        alliances.Members(alliance.Id).Find(member => member.Rank == rules.Leader) is { } leader && accounts.Find(leader.Player) is { IsPlayedByServer: true };
}
