using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Officers;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Officer = Vantro.OrvexServer.Models.Officer;
using Ship = Orvex.LocalServer.Fleets.Ship;

namespace Orvex.Game.Tests.Client;

/// <summary>Officers as the client knows them and as the server uses them.</summary>
public sealed class OfficerTests : ClientBench
{
    private const long Osei = 918273645, Pike = 203948576, Tamm = 1574839201;

    private const int RequirementsNotMet = 2;

    private static readonly long[] s_guns = [266002632, 2042878830, 871947321];

    [Fact]
    public void AnOfficerRisesByWhatItCosts()
    {
        Enter();
        Control("give resource 411 20000").Wait();
        Control("give resource 412 1000").Wait();
        Control("give officer osei 30").Wait();
        StepUntil(Sync(SyncLevel.Full));
        var (officer, player) = (Service<OfficerService>().GetOfficerById(Osei)!, Host.Get<AccountBook>().People().Single());
        Assert.Equal((1, 1, OfficerState.Assigned), (officer.Level, officer.RankIndex, officer.State));
        Assert.Equal((30, 20), (officer.Progress.CurrentValue, officer.Progress.MaxValue));

        for (var level = 2; level <= 5; level++)
        {
            Assert.Equal(ActionStatus.Ready, officer.GetActionStatus(ActionType.Upgrade));
            Assert.True(officer.CanAffordActionCosts(ActionType.Upgrade));
            var price = officer.GetActionCost(ActionType.Upgrade)!.Single();
            var left = price.Owned!.Amount - price.Cost.Amount;
            Order<Officer>(Service<OfficerService>().RequestLevelUpOfficer);
            Assert.Equal((level, left), (officer.Level, price.Owned.Amount));
        }

        Assert.Equal(ActionStatus.Disabled_Requirement, officer.GetActionStatus(ActionType.Upgrade));
        Assert.Throws<Refusal>(() => Host.Get<Training>().LevelUp(player, Osei));
        var before = officer.GetStat(StatType.OfficerStrength).CurrentValue;
        Assert.True(officer.CanBePromoted());
        Assert.Equal(RequirementsNotMet, Assert.Throws<Refusal>(() => Host.Get<Traits>().Improve(player, Osei)).Code);
        Order<Officer>(Service<OfficerService>().RequestEvolveOfficer);
        Assert.Equal((2, ActionStatus.Ready), (officer.RankIndex, officer.GetActionStatus(ActionType.Upgrade)));
        Assert.Equal((10, 50), (officer.Progress.CurrentValue, officer.Progress.MaxValue));
        Assert.True(officer.GetStat(StatType.OfficerStrength).CurrentValue > before);
        Assert.Equal(2 * new[] { StatType.Attack, StatType.Defense, StatType.Health }.Sum(type => officer.GetStat(type).CurrentValue), officer.GetStat(StatType.OfficerStrength).CurrentValue);

        for (var level = 1; level <= 2; level++)
        {
            var price = officer.GetActionCost(ActionType.UpgradeTrait)!.Single();
            var left = price.Owned!.Amount - price.Cost.Amount;
            Order<Officer>(Service<OfficerService>().LevelUpTrait);
            Assert.Equal((level, left), (officer.ActiveOfficerTraits.Values.Single().Level, price.Owned.Amount));
        }

        // In the end only the first talent can be improved: the second waits for a higher rank.
        while (officer.Level < officer.RankModel.MaxLevel)
            Order<Officer>(Service<OfficerService>().RequestLevelUpOfficer);
        Assert.Equal((false, true), (officer.CanBePromoted(), officer.HasResourcesToUpgrade()));
        Assert.Empty(Errors);

        void Order<T>(Action<long, CallbackContainer<T>> request)
        {
            var isDone = false;
            request(Osei, new CallbackContainer<T>(_ => isDone = true, error => Assert.Fail($"{error}")));
            StepUntil(() => isDone);
        }
    }

    /// <summary>Attack, defence and health of a crew, and its talents, are worth the same on both sides.</summary>
    [Fact]
    public void ACrewMakesItsShipAsStrongAsTheClientSays()
    {
        Enter();
        foreach (var officer in s_guns.Append(Tamm))
        {
            Control($"give officer {officer}").Wait();
        }

        StepUntil(Sync(SyncLevel.Full));
        var fleet = Service<FleetService>().GetAllPlayerFleets().First(static fleet => fleet.HasShip);
        var ship = Host.Get<Ships>().In(fleet.ID)[0];
        foreach (var crew in new long[][] { [Osei], [Osei, Pike, Tamm], s_guns, [-1, s_guns[1], -1] })
        {
            var isDone = false;
            Service<OfficerService>()
                .AssignFleetOfficers(fleet.ID, [.. crew, .. Enumerable.Repeat(-1L, 10 - crew.Length)],
                new CallbackContainer<long>(_ => isDone = true, error => Assert.Fail($"{error}")));
            StepUntil(() => isDone);
            Step(1, 2);
            var figures = Host.Get<ShipSpecs>().Of(ship);
            Assert.Equal(crew.Where(static id => id > 0), fleet.FleetOfficers.OfType<Officer>().Select(static officer => officer.Id));
            Assert.Equal(
                (figures.Hull, figures.Shield, figures.Dodge, figures.Plating),
                (Value(StatType.HullHP), Value(StatType.ShieldHP), Value(StatType.Dodge), Value(StatType.Plating)));
            Assert.Equal(figures.Firepower, Value(StatType.Attack), 0.6);
        }

        Assert.Empty(Errors);

        double Value(StatType type) => fleet.GetStat(type).CurrentValue;
    }

    /// <summary>Two ships fight with and without a crew of one group.</summary>
    [Fact]
    public void AGoodCrewWinsFightsThatAreLostWithoutIt()
    {
        var (rules, specs, bridge) = (Host.Get<BattleRules>(), Host.Get<ShipSpecs>(), Host.Get<Bridge>());
        var ships = new[] { 1, 2 }.Select(id => new Ship(id, "somebody", id, 3, 1, 8 + id, 0, 0, Now)).ToArray();
        var crew = bridge.Of(ships[0], s_guns.Select(static (id, seat) => new Recruit(id, 10, 2, 0, 1, seat, 0)).ToList());
        var (alone, together) = (Wins([]), Wins(crew.Talents));
        Assert.True(together > alone + 15, $"{alone} of 100 fights are won alone, {together} with the crew.");

        int Wins(IReadOnlyList<Orvex.LocalServer.Buffs.ShipBonus> talents) => Enumerable.Range(0, 100).Count(seed =>
        {
            var fighters = ships.Select((ship, side) => new Fighter(ship, specs.Of(ship), (long)specs.Of(ship).Hull, (long)specs.Of(ship).Shield)
            {
                Talents = side == 0 ? [.. talents.Where(static talent => talent.Buff.TriggerCode == Fighter.CombatStart)] : [],
            }).ToArray();
            return rules.Fight([fighters[0]], [fighters[1]], new Random(seed)).InitiatorWins;
        });
    }
}
