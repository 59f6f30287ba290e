using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.ForbiddenTechs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Vantro.Networking.Core;
using Vantro.Networking.RTC;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using ForbiddenTechStep = Orvex.LocalServer.Messages.GameServer.ForbiddenTechUpgradeType;
using Ship = Orvex.LocalServer.Fleets.Ship;

namespace Orvex.Game.Tests.Client;

/// <summary>Forbidden techs as the client knows them and as the server uses them.</summary>
public sealed class ForbiddenTechTests : ClientBench
{
    private const long Drill = 801, Bones = 803, Saw = 810, Chair = 811;

    private ForbiddenTechService Techs => Service<ForbiddenTechService>();

    [Fact]
    public void ATechRisesToItsTopInSpiteOfFailures()
    {
        Enter();
        Control("give resource 421 50000").Wait();
        Control("give resource 422 1000").Wait();
        Control($"give tech {Saw} 79").Wait();
        StepUntil(Sync(SyncLevel.Full));
        var item = Service<InventoryService>().GetForbiddenTechInventoryItemById(Saw)!;
        var tech = item.ForbiddenTech;
        Assert.Equal((true, 79), (tech.IsLocked, tech.ShardCount));
        Control($"give tech {Saw} 1").Wait();
        StepUntil(Sync(SyncLevel.Full));
        Assert.Equal((1, 1), (tech.Level, tech.Tier));

        var chances = new ForbiddenTechChances(item);
        var (failures, successes) = (0, 0);
        for (AskForChances(); chances.Type != ForbiddenTechUpgradeType.ForbiddenTechUpgradeNone; AskForChances())
        {
            Assert.True(failures + successes < 100, "It never gets to its top.");
            var (level, tier, chance) = (tech.Level, tech.Tier, chances.GetTotalUpgradeChance(withConsumable: false));
            var isLevel = chances.Type == ForbiddenTechUpgradeType.ForbiddenTechUpgradeLevel;
            Assert.True(Assert.Single(chances.UpgradeResourceCostDatas!).CanAfford);
            var outcome = Ask<ForbiddenTechInstance>(callbacks =>
            {
                if (isLevel)
                    Techs.RequestLevelUp(Saw, callbacks);
                else
                    Techs.RequestTierUp(Saw, callbacks);
            }).Outcome;
            var hasSucceeded = outcome == ForbiddenTechOutcome.Success;
            Assert.Equal((level + (hasSucceeded && isLevel ? 1 : 0), tier + (hasSucceeded && !isLevel ? 1 : 0)), (tech.Level, tech.Tier));
            (failures, successes) = hasSucceeded ? (failures, successes + 1) : (failures + 1, successes);
            if (hasSucceeded)
                continue;
            AskForChances();
            Assert.True(chances.GetTotalUpgradeChance(withConsumable: false) > chance || chance >= 100);
        }

        Assert.Equal((16, true, null), (successes, tech.IsMaxed(), chances.UpgradeResourceCostDatas));
        Assert.True(failures > 0);
        Assert.Empty(Errors);

        void AskForChances() => Ask<ForbiddenTechChances>(callbacks => Techs.RequestGetUpgradeChances(Saw, chances, callbacks));
    }

    /// <summary>Buys places for them in two ships, builds them in, swaps them and takes one out: both sides always agree on what the ships can do.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATechMakesItsShipAsStrongAsTheClientSays(bool hearsPushes)
    {
        Enter();
        if (hearsPushes)
        {
            Game.StartGameRTC();
            StepUntil(() => Service<RealtimeService>().Connected);
        }

        foreach (var gift in new[] { "module 18 1", "module 19 1", "ship 6", "ship 7", "all" })
        {
            Control("give " + gift).Wait();
        }

        StepUntil(Sync(SyncLevel.Full));
        var fleets = Service<FleetService>().GetAllPlayerFleets().Where(static fleet => fleet.HullId is 6 or 7).ToList();
        var plain = fleets.ConvertAll(static fleet => fleet.GetStat(StatType.HullHP).CurrentValue);
        var slots = fleets.ConvertAll(fleet =>
        {
            Assert.Equal(ForbiddenTechSlotState.ReadyToUnlock, fleet.Ship!.GetForbiddenTechSlotState());
            Ask<Vantro.OrvexServer.Models.Ship>(callbacks => Service<FleetService>().UnlockShipForbiddenTechSlot(fleet.Ship.ID, callbacks));
            StepUntil(() => fleet.Ship.GetForbiddenTechSlotState() == ForbiddenTechSlotState.Unlocked);
            return fleet.Ship.ForbiddenTechSlots![0].Id;
        });

        Ask<bool>(callbacks => Techs.RequestUpdateForbiddenTechInSlot(fleets[0].Ship!.ID, Bones, slots[0], callbacks));
        Expect(Bones, 0);
        Assert.True(fleets[0].GetStat(StatType.HullHP).CurrentValue > plain[0]);
        Ask<bool>(callbacks => Techs.RequestUpdateForbiddenTechInSlot(fleets[1].Ship!.ID, Chair, slots[1], callbacks));
        Expect(Bones, Chair);
        Ask<bool>(callbacks => Techs.RequestSwapForbiddenTechInSlot(slots[0], slots[1], callbacks));
        Expect(Chair, Bones);
        Ask<bool>(callbacks => Techs.RequestUpdateForbiddenTechInSlot(fleets[0].Ship!.ID, Bones, slots[0], callbacks));
        Expect(Bones, 0);
        Ask<bool>(callbacks => Techs.RequestUnslotForbiddenTechInSlot(slots[0], callbacks));
        Expect(0, 0);
        Assert.Equal(plain, fleets.ConvertAll(static fleet => fleet.GetStat(StatType.HullHP).CurrentValue));
        Assert.Empty(Errors);

        void Expect(params long[] techs)
        {
            StepUntil(() => fleets.Select(static fleet => fleet.Ship!.TryGetEquippedForbiddenTechId(out var id) ? id : 0).SequenceEqual(techs));
            Step(1, 2);
            foreach (var fleet in fleets)
            {
                var figures = Host.Get<ShipSpecs>().Of(Host.Get<Ships>().In(fleet.ID)[0]);
                Assert.Equal(
                    (figures.Hull, figures.Shield, figures.Dodge, figures.Plating),
                    (fleet.GetStat(StatType.HullHP).CurrentValue, fleet.GetStat(StatType.ShieldHP).CurrentValue, fleet.GetStat(StatType.Dodge).CurrentValue,
                        fleet.GetStat(StatType.Plating).CurrentValue));
                Assert.Equal(figures.Firepower, fleet.GetStat(StatType.Attack).CurrentValue, 0.6);
            }
        }
    }

    [Fact]
    public void ChancesThatAreAskedForTwiceComeTwice()
    {
        Enter();
        Control($"give tech {Saw} 80").Wait();
        StepUntil(Sync(SyncLevel.Full));
        Control("delay get_chances 3").Wait();
        var item = Service<InventoryService>().GetForbiddenTechInventoryItemById(Saw)!;
        var answers = 0;
        for (var page = 0; page < 2; page++)
            Techs.RequestGetUpgradeChances(Saw, new ForbiddenTechChances(item), new CallbackContainer<ForbiddenTechChances>(_ => answers++, null));
        StepUntil(() => answers == 2);
        Assert.Empty(Errors);
    }

    [Fact]
    public void PiecesOfThemLieInCrates()
    {
        Enter();
        for (var i = 0; i < 12; i++)
            Control("give chest 2").Wait();
        StepUntil(Sync(SyncLevel.Full));
        var pieces = Ask<OpenedChestsContent>(callbacks => Service<InventoryService>().OpenChestsAndGetContent(12, callbacks)).itemList
            .Where(static item => item.ItemType == InventoryItemType.InventoryForbiddenTech).ToList();

        Assert.NotEmpty(pieces);
        foreach (var found in pieces.GroupBy(static item => item.ForbiddenTech))
        {
            Assert.Equal(found.Sum(static item => item.Count), found.Key.ShardCount);
            Assert.Equal(found.Key.ForbiddenTechSpec!.ShardsToUnlock <= found.Key.ShardCount, !found.Key.IsLocked);
            Assert.All(found, item => Assert.Equal((found.Key.Id, (double)found.Key.ShardCount), (item.IdRefs!.LocaId, item.GetProgress(InventoryItemViewState.CurrentInstanceShard)!.CurrentValue)));
        }

        Assert.Empty(Errors);
    }

    [Fact]
    public void WhatIsNotAllowedIsRefused()
    {
        Enter();
        var (player, ships, slots, bench) = (Host.Get<AccountBook>().People().Single(), Host.Get<Ships>(), Host.Get<TechSlots>(), Host.Get<TechWorkbench>());
        foreach (var gift in new[] { "module 18 1", "ship 5", "resource 4 1500" })
            Control("give " + gift).Wait();
        var (first, ship) = (ships.Find(player, ships.AllOf(player)[0])!, ships.Find(player, ships.AllOf(player)[^1])!);

        Expect(HomeRefused.Unknown(), () => slots.Open(player, first.Id));
        Expect(HomeRefused.RequirementsNotMet(), () => slots.Open(player, ship.Id));
        Control("give module 0 10").Wait();
        slots.Open(player, ship.Id);
        Expect(HomeRefused.AtItsBest(), () => slots.Open(player, ship.Id));
        var slot = slots.Of(player).Single().Id;
        Expect(HomeRefused.Unknown(), () => slots.BuildIn(player, ship.Id, Bones, slot));
        Control($"give tech {Bones}").Wait();
        Expect(HomeRefused.Unknown(), () => slots.BuildIn(player, first.Id, Bones, slot));
        Expect(HomeRefused.NothingThere(), () => slots.TakeOut(player, slot));
        slots.BuildIn(player, ship.Id, Bones, slot);
        Expect(HomeRefused.CantPay(), () => slots.TakeOut(player, slot));
        ships.Store(ships.Find(player, ship.Id)! with { Damage = 1 });
        Expect(HomeRefused.Damaged(), () => slots.TakeOut(player, slot));

        Expect(HomeRefused.CantPay(), () => bench.Try(player, Bones, ForbiddenTechStep.ForbiddenTechUpgradeLevel));
        Expect(HomeRefused.RequirementsNotMet(), () => bench.Try(player, Bones, ForbiddenTechStep.ForbiddenTechUpgradeTier));
        Expect(HomeRefused.Unknown(), () => bench.Try(player, Saw, ForbiddenTechStep.ForbiddenTechUpgradeLevel));

        static void Expect(Refusal refusal, Action order) => Assert.Equal(refusal.Message, Assert.Throws<Refusal>(order).Message);
    }

    /// <summary>Two ships fight with and without each tech at its best.</summary>
    [Fact]
    public void SomeTechsWinFightsAndTheReportNamesThem()
    {
        var (player, rules, specs, shelf) = (Host.Get<AccountBook>().People().Single(), Host.Get<BattleRules>(), Host.Get<ShipSpecs>(), Host.Get<TechShelf>());
        StaticSync();
        Control("give all").Wait();
        var (wins, named) = (new Dictionary<long, int>(), new HashSet<long>());
        foreach (var tech in shelf.Specs.Keys.Prepend(0))
        {
            if (tech != 0)
                shelf.Store(player, new FoundTech(tech, 15, 3, 0, 0));
            var ships = new[] { 1, 2 }.Select(id => new Ship(id, player.Id, id, 3, 1, 10, 0, 0, Now) { Tech = id == 1 ? tech : 0 }).ToArray();
            wins[tech] = Enumerable.Range(0, 100).Count(seed =>
            {
                var fighters = ships.Select(ship => new Fighter(ship, specs.Of(ship), (long)specs.Of(ship).Hull, (long)specs.Of(ship).Shield)
                {
                    Talents = specs.TalentsOf(ship),
                }).ToArray();
                var fight = rules.Fight([fighters[1]], [fighters[0]], new Random(seed));
                named.UnionWith(new BattleResult { BattleLog = [.. fight.Log] }.GetBattleLog().BattleRounds.SelectMany(static round => round.SubRounds)
                    .SelectMany(static turn => turn.RoundEvents).OfType<ForbiddenTechEvent>().Select(static talent => talent.AbilityOwnerId));
                return !fight.InitiatorWins;
            });
        }

        var fighting = shelf.Specs.Values.Where(spec => spec.Tiers.SelectMany(static tier => tier.BuffEffectsIds)
            .Any(buff => Service<SpecService>().GetBuffSpec(buff, false)!.TriggerCode == Fighter.CombatStart)).Select(static spec => spec.Id);
        Assert.Equal(fighting.Order(), named.Order());
        Assert.Equal(wins[0], wins[Drill]);
        Assert.True(wins[Saw] > wins[0] + 50, $"{wins[0]} of 100 fights are won without a tech, {wins[Saw]} with the saw.");
    }

    private T Ask<T>(Action<CallbackContainer<T>> request)
    {
        var (answer, isDone) = (default(T)!, false);
        request(new CallbackContainer<T>(value => (answer, isDone) = (value, true), error => Assert.Fail($"{error}")));
        StepUntil(() => isDone);
        return answer;
    }
}
