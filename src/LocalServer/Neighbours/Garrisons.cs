/*
 * Fills free places in forming defences with neighbours from the leader's alliance. LookAt picks
 * the defences of one instance that have waited long enough, and Join seeks a neighbour with a
 * fleet strong enough for the waves to come. TryJoin then sends him through the same DefenceDesk
 * that can refuse him. At most one neighbour joins each defence per look.
 */
using System;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.WaveDefense;

namespace Orvex.LocalServer.Neighbours;

/// <summary>Neighbours who join a defence: whoever gathers at a star to hold it, and has neighbours in the alliance, isn't left alone with the waves.</summary>
internal sealed class Garrisons(
    Comrades comrades, AllianceBook alliances, DefenceBook book, DefenceDesk desk, WavePlans plans, ProfileBook profiles, Ships ships, ShipSpecs specs, DeployedFleets fleets, ResourceStock stock,
    SmallTalk talk, ServerClock clock, Random dice)
{
    /// <summary>In which people can take the places.</summary>
    private static readonly TimeSpan s_politeness = TimeSpan.FromSeconds(40);

    /// <summary>Lets one more come with each look.</summary>
    public void LookAt(int instance)
    {
        foreach (var defence in book.All().Where(defence => defence.Instance == instance && defence.State == DefenceState.Forming))
        {
            var plan = plans.At(defence.System)!;
            // Starts less Countdown is when the gathering began. With a countdown of 300 seconds,
            // neighbours come once fewer than 260 are left.
            if (clock.Now > defence.Starts - plan.Countdown + s_politeness && book.Party(defence).Count < plan.Players && alliances.Of(defence.Leader) is { } alliance)
            {
                Join(defence, plan, alliance);
            }
        }
    }

    private void Join(Defence defence, WavePlan plan, Alliance alliance)
    {
        // More hostiles come for each player: only who can beat them is any help.
        var needed = plan.WavesAfter(defence.Victories).SelectMany(static wave => wave.Attackers).Where(static some => some.Amount > 1)
            .Max(some => StrengthOf(specs.Of(new Ship(0, "", 0, some.Hull, 1, some.Level, 0, 0, clock.Now))));
        // Left out are those of another instance, those already in a defence and those below the
        // plan's level. The order is random, so it isn't always the same one who comes.
        foreach (var neighbour in comrades.Of(alliance.Id)
            .Where(other => other.Instance == defence.Instance && book.Of(other.Id) == null && profiles.Of(other).Level >= plan.Level).OrderBy(_ => dice.Next()))
        {
            // Only fleets that aren't deployed and beat the strongest such attacker count, the
            // strongest first. FirstOrDefault gives 0 if there is none, which "> 0" rejects. After
            // a refusal the next neighbour is tried, not his next fleet.
            if (ships.FleetsOf(neighbour).Where(id => fleets.Find(id) == null && StrengthOf(id) > needed).OrderByDescending(StrengthOf)
                .FirstOrDefault() is > 0 and var fleet && TryJoin(neighbour, defence, plan, fleet))
            {
                talk.TrySay(neighbour, alliance, "defence_joins");
                return;
            }
        }
    }

    private bool TryJoin(Player neighbour, Defence defence, WavePlan plan, long fleet)
    {
        // Given before joining, so that the plan's amount is in his stock when the desk decides.
        stock.Give(neighbour, plan.Resource, plan.Amount);
        try
        {
            desk.Join(neighbour, defence.System, fleet);
            return true;
        }
        catch (Refusal)
        {
            // Only a Refusal counts as a no; other exceptions go on to the caller.
            return false;
        }
    }

    private double StrengthOf(long fleet) => ships.In(fleet).Where(ship => !ships.IsDestroyed(ship)).Sum(ship => StrengthOf(specs.Of(ship)));

    /// <summary>
    /// Firepower times what the ship can take: 100 with a hull of 500 and a shield of 300 gives
    /// 80,000. The cast makes the product a double.
    /// </summary>
    private static double StrengthOf(ShipFigures ship) => (double)ship.Firepower * (ship.Hull + ship.Shield);
}
