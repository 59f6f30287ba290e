/*
 * Stages armadas for tests and lists them. Calling and rivalling go through Call, where a
 * neighbour's alliance gathers with a player as guest; siege and assault go through Threaten,
 * where others gather against a station. These two return their own lines, while the other forms
 * change what they have to and then fall through to the list, which thus shows the state after the
 * change. Times are given in seconds from the server clock's present.
 */
using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Neighbours;

namespace Orvex.LocalServer.Control;

internal sealed class ArmadaCommand(AccountBook accounts, AllianceBook alliances, ArmadaBook book, ArmadaDesk desk, Rallies rallies, Feuds feuds, ServerClock clock) : Command
{
    /// <summary>
    /// Handed to Gather while the fleets are still being brought together; Threaten then sets the
    /// start that was asked for.
    /// </summary>
    private static readonly TimeSpan s_farAway = TimeSpan.FromHours(3);

    public override string Usage => "armada [call SECONDS|rival SECONDS|siege SECONDS|assault SECONDS|begin SECONDS|off]"
        + " - lists the armadas; a neighbour calls one to each player's alliance, or to another one near by, and others join; others gather against each player's station, or against that of the alliance;"
        + " all attack in so many seconds; or nothing comes of them";

    public override string Run(ReadOnlySpan<string> words)
    {
        // The patterns fix the number of words too, so "begin" without seconds or "off" with a
        // further word ends in the usage line.
        switch (words)
        {
            case []:
                break;
            case ["call", var wait]:
                // One player stands for each alliance, so that members of the same one don't call
                // an armada each. Players without an alliance share the key null and pass as one,
                // for whom Call does nothing.
                foreach (var player in accounts.People().DistinctBy(player => alliances.Of(player.Id)?.Id))
                {
                    Call(alliances.Of(player.Id), player, Read(wait));
                }

                break;
            case ["rival", var wait]:
                foreach (var player in accounts.People().Where(player => alliances.Of(player.Id) != null))
                {
                    // Exists is used for what it does on the way: it tries the other alliances of
                    // the instance in turn and stops at the first whose call succeeds.
                    alliances.All(player.Instance).Exists(alliance => alliance.Id != alliances.Of(player.Id)?.Id && Call(alliance, player, Read(wait)));
                }

                break;
            case ["siege", var wait]:
                return string.Join('\n', accounts.People().Select(player => Threaten(player, isCommon: false, Read(wait))));
            case ["assault", var wait]:
                // A station of the alliance is shared, so it is threatened once for all its
                // members, where a siege is made for each player.
                return string.Join('\n', accounts.People().DistinctBy(player => alliances.Of(player.Id)?.Id).Select(player => Threaten(player, isCommon: true, Read(wait))));
            case ["begin", var wait]:
                All(armada => desk.StartAt(armada, clock.Now.AddSeconds(Read(wait))));
                break;
            case ["off"]:
                All(armada => desk.End(armada, ArmadaAttackState.DisbandedInvalidState));
                break;
            default:
                throw new FormatException();
        }

        // Players of the same instance would list its armadas twice without Distinct.
        var lines = accounts.People().Select(static player => player.Instance).Distinct().SelectMany(book.All).Select(armada =>
            $"{armada.Id} of {accounts.Find(armada.Owner)?.Name} at {armada.System} against {armada.Target}: {book.Fleets(armada).Count} of {armada.Capacity} fleets, attacks at {WireTime.Write(armada.Attacks)}");
        return string.Join('\n', lines.DefaultIfEmpty("Nobody gathers."));
    }

    private bool Call(Alliance? alliance, Player guest, double wait)
    {
        // Returns false if there is no alliance or the call comes to nothing, which lets "rival"
        // go on to the next alliance.
        if (alliance == null || rallies.Call(alliance, guest, TimeSpan.FromSeconds(wait)) is not { } called)
        {
            return false;
        }

        rallies.Join(alliance, called);
        return true;
    }

    /// <summary>Threatens; those who gather are there at once.</summary>
    private string Threaten(Player player, bool isCommon, double wait)
    {
        // Compares whether the station belongs to an alliance with whether a common one is wanted:
        // siege takes the first without an alliance, assault the first with one.
        if (feuds.StationsOf(player).FirstOrDefault(station => station.Alliance != null == isCommon) is not { } station || feuds.Gather(station, player, s_farAway) is not { } armada)
        {
            return $"Nobody who is near and strong enough may attack what {player.Name} has.";
        }

        // Asks for one joining per place. The reply counts the fleets in the book instead, since a
        // joining may bring none.
        for (var i = 0; i < armada.Capacity; i++)
        {
            rallies.Join(alliances.Find(armada.Alliance)!, armada);
        }

        // The fleets are put in place before the start is set, so even a wait of 0 finds them
        // there.
        rallies.Arrive(armada);
        desk.StartAt(armada, clock.Now.AddSeconds(wait));
        return $"{alliances.Find(armada.Alliance)!.Name} gathers {book.Fleets(armada).Count} fleets at {armada.System} against {player.Name}{(isCommon ? "'s alliance" : "")}";
    }

    private static double Read(string number) => double.Parse(number, CultureInfo.InvariantCulture);

    /// <summary>
    /// The list is complete before the first change, so ending an armada can't disturb the search
    /// that found it.
    /// </summary>
    private void All(Action<Armada> change) => accounts.People().Select(static player => player.Instance).Distinct().SelectMany(book.All).ToList().ForEach(change);
}
