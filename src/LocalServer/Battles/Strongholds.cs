using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Scanning;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Battles;

/// <summary>What sieges are about: who defends a station, what there is to take, and what follows.</summary>
internal sealed class Strongholds(
    AccountBook accounts, AllianceBook alliances, Starbases starbases, StationDefences defences, StationRepair repair, PeaceShields shields, StationGlance glance, ResourceStock stock,
    CommonDefences common, AllianceStations stations, AllianceProducers producers, AllianceWorks works, ServerClock clock)
{
    /// <summary>The truce that a station has after its fall counts like the short one that players can buy.</summary>
    private const long ShortTruce = 311;

    /// <summary>Nobody attacks it again meanwhile.</summary>
    private static readonly TimeSpan s_truce = TimeSpan.FromHours(8);

    public Stronghold Of(Player owner) => new(owner, null, defences.Of(owner));

    /// <param name="owner">The id of a player or of an alliance.</param>
    /// <returns>Null for a station that lies nowhere, or is no more.</returns>
    public Stronghold? Find(string owner) => accounts.Find(owner) is { } player ? starbases.SystemOf(owner) == 0 ? null : Of(player)
        : long.TryParse(owner, CultureInfo.InvariantCulture, out var id) && alliances.Find(id) is { } alliance && stations.PlaceOf(id) != AllianceStations.Recalled
            ? new(null, alliance, [common.Of(alliance)]) : null;

    /// <summary>The players who hear of the siege and read how it went.</summary>
    public List<string> PeopleOf(Stronghold station) =>
        station.Alliance == null
            ? [station.Owner]
            : [.. alliances.Members(station.Alliance.Id).Select(static member => member.Player).Where(player => accounts.Find(player) is { IsPlayedByServer: false })];

    /// <summary>What raiders can take. Of an alliance's station that is only what nobody has brought to the bank yet.</summary>
    public Dictionary<long, long> LootOf(Stronghold station) => station.Alliance == null ? defences.LootOf(station.Player!) : producers.Waiting(station.Alliance);

    public void Lose(Stronghold station, Dictionary<long, long> spoils)
    {
        if (station.Alliance == null)
        {
            stock.Pay(station.Player!, spoils);
        }
        else
        {
            producers.Lose(station.Alliance, spoils);
        }
    }

    /// <summary>The siege is over. The guns are mended, and whoever has lost against an armada is left in peace.</summary>
    public void Recover(Stronghold station, bool hasFallenToArmada)
    {
        var truce = clock.Moment + s_truce;
        if (station.Alliance != null)
        {
            works.Mend(station.Alliance);
            if (hasFallenToArmada)
            {
                common.Protect(station.Alliance, truce);
            }

            return;
        }

        repair.Start(station.Player!);
        if (hasFallenToArmada)
        {
            shields.Raise(station.Player!, new PeaceShield(ShortTruce, clock.Moment, truce));
            glance.Tell(station.Player!);
        }
    }
}
