using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Client and server work out every price and time by themselves. What the client shows is what is taken, whatever changes prices.</summary>
public class PriceTests : ClientBench
{
    private const int Foundry = 1;
    private const int Warehouse = 5;
    private const int Drydock = 17;
    private const int Laboratory = 25;
    private const int Scrapyard = 41;

    // Projects that change no price: one for small amounts, one for large ones.
    private const long DeepSmelting = 2;
    private const long StackedStorage = 7;

    private static readonly long[] s_pricing = [1, 3, 4, 5, 6, 8, 9, 10, 12, 24, 25];

    // Boosts that change a price, and a place that takes them.
    private static readonly (long Boost, long Place)[] s_boosts = [(1, 1101), (3, 1101), (4, 1301), (5, 1401), (7, 1301)];

    private int _round;
    private string _buffs = "";

    public PriceTests()
    {
    }

    protected PriceTests(string contentFolder)
        : base(contentFolder)
    {
    }

    private FleetService Fleets => Service<FleetService>();
    private JobService Jobs => Service<JobService>();

    [Fact]
    public void WhatIsTakenIsWhatWasShown()
    {
        Enter();
        Control("give all").Wait();
        Control("give boost 5 3").Wait();
        MakeRich();
        Do<bool>(callbacks => Service<SlotService>().RequestAllEntitySlots(callbacks));

        PayForAll("nothing");
        foreach (var project in s_pricing)
        {
            Control($"give research {project} 5").Wait();
            PayForAll($"project {project}");
            Control($"give research {project} 0").Wait();
        }

        foreach (var (boost, place) in s_boosts)
        {
            Do<bool>(callbacks => Service<ConsumableService>().RequestActivateConsumableInSlot(boost, place, callbacks));
            PayForAll($"boost {boost}");
            Do<bool>(callbacks => Service<SlotService>().RequestClearEntitySlot(
                Service<SlotService>().GetEntitySlotOfTypeById(place, SlotType.Consumable, EntityType.Player)!, EntityType.Player, callbacks));
        }

        foreach (var level in new[] { 1, 3, 5 })
        {
            foreach (var project in s_pricing)
                Control($"give research {project} {level}").Wait();
            Do<bool>(callbacks => Service<ConsumableService>().RequestActivateConsumableInSlot(5, 1101, callbacks));
            PayForAll($"everything at level {level}");
        }
    }

    private void PayForAll(string buffs)
    {
        _buffs = buffs;
        ChangeAmounts();
        PayForModules();
        PayForProjects();
        PayForHull();
        PayForParts();
        PayForRepairs();
    }

    /// <summary>Things of other levels, and more damage, in each round.</summary>
    private void ChangeAmounts()
    {
        _round++;
        Control($"give module {Foundry} {1 + (_round % 17)}").Wait();
        Control($"give module {Warehouse} {17 - (_round % 17)}").Wait();
        Control($"give module {Drydock} {14 + (_round % 2)}").Wait();
        Control($"give module {Laboratory} {1 + (_round % 10)}").Wait();
        Control($"give module {Scrapyard} {1 + (_round % 10)}").Wait();
        Control($"give research {DeepSmelting} {_round % 4}").Wait();
        Control($"give research {StackedStorage} {1 + (_round % 3)}").Wait();
        Control($"give damage 0.{_round}").Wait();
        StepUntil(Sync(SyncLevel.Full));
        Step(frames: 2);
    }

    private void PayForModules()
    {
        foreach (var id in new[] { Foundry, Warehouse })
        {
            var module = Service<StarbaseService>().GetModuleData(id);
            Pay($"module {id}", module!, ActionType.Upgrade, JobType.StarbaseConstruction, (isInstant, callbacks) => Service<StarbaseService>()
                .UpgradeStarbaseModule(id, module!.NextLevel, isInstant, callbacks));
        }
    }

    private void PayForProjects()
    {
        foreach (var id in new[] { DeepSmelting, StackedStorage })
        {
            var project = Service<ResearchService>().GetResearchProject(id);
            Service<ResearchService>().ResolveReferences(project!);
            Pay($"project {id}", project!, ActionType.Upgrade, JobType.Research, (isInstant, callbacks) => Service<ResearchService>().StartResearch(
                project!, isInstant, new CallbackContainer<long>(_ => callbacks.OnSuccess!(1), callbacks.OnError)));
        }
    }

    /// <summary>Another one in each round, and only one: the hangar has to take them all.</summary>
    private void PayForHull()
    {
        var hulls = Service<InventoryService>().GetAllHullBlueprints(excludeSentinels: true, excludeCantViewShips: false, includeSyntheticItem: false);
        var hull = hulls[_round % hulls.Count];
        if (_round % 2 == 0)
        {
            PayAtOnce($"hull {hull.HullSpec.Id}", hull, ActionType.Purchase, callbacks => Fleets.BuildShip(hull, callbacks, true));
        }
        else
        {
            PayAndWait($"hull {hull.HullSpec.Id}", hull, ActionType.Purchase, JobType.ShipConstruction, callbacks => Fleets.BuildShip(hull, callbacks, false));
        }
    }

    private void PayForParts()
    {
        StepUntil(Sync(SyncLevel.Full));
        var ship = Fleets.GetAllPlayerShips().MaxBy(ship => ship.ID)!;
        for (var slot = 0; slot < 3; slot++)
        {
            var (place, better) = (slot, Service<SpecService>().GetBlueprintSpecByOutputId(ship.Components![slot]!.UpgradeIds[0]));
            Compare($"part {slot}", Fleets.GetBlueprintCosts(ship, better, excludeFactionBuffs: false)!, () => Do<Ship>(callbacks => Fleets.UpgradeShipComponent(ship.ID, place, callbacks)));
        }
    }

    private void PayForRepairs()
    {
        var hurt = Fleets.GetAllPlayerFleets().Where(fleet => fleet.IsDamaged).Take(2).ToList();
        Assert.Equal(2, hurt.Count);
        PayAtOnce("repair", hurt[0], ActionType.Repair, callbacks => Fleets.InstantRepairFleet(hurt[0].ID, callbacks));
        PayAndWait("repair", hurt[1], ActionType.Repair, JobType.RepairFleet, callbacks => Fleets.RepairFleet(hurt[1].ID, callbacks));
    }

    private void Pay(string thing, IActionData target, ActionType action, JobType kind, Action<bool, CallbackContainer<int>> order)
    {
        PayAtOnce(thing, target, action, callbacks => order(true, callbacks));
        PayAndWait(thing, target, action, kind, callbacks => order(false, callbacks));
    }

    private void PayAtOnce(string thing, IActionData target, ActionType action, Action<CallbackContainer<int>> order) =>
        Compare($"{thing} at once", [target.GetInstantCost(action)!], () => Do(order));

    /// <summary>Pays a while later for the rest of the time, too.</summary>
    private void PayAndWait(string thing, IActionData target, ActionType action, JobType kind, Action<CallbackContainer<int>> order)
    {
        var time = target.GetActionTimeCost(action)!.TotalDuration;
        Compare(thing, target.GetActionCost(action)!, () => Do(order));
        var job = Assert.Single(Jobs.GetJobsOfType(kind, isAllianceJobs: false));
        Assert.Equal((thing, _buffs, time), (thing, _buffs, job.TotalDuration));
        Step(1, _round);
        Compare($"the rest of {thing}", [job.GetInstantCost()!], () => Do<string>(callbacks => Jobs.SpeedupJob(job, callbacks)));
    }

    private void Compare(string thing, IEnumerable<ResourceCostData> price, Action pay)
    {
        var what = $"{thing}, with {_buffs}";
        var expected = price.Select(line => (line.Owned, Left: line.Owned!.Amount - line.Cost.Amount)).ToList();
        pay();
        Assert.Equal((what, string.Join(' ', expected.Select(line => line.Left))), (what, string.Join(' ', expected.Select(line => line.Owned!.Amount))));
    }
}

/// <summary>
/// Prices with buffs of every kind that the tables could hold: some add, some take, some count for a few resources only. And with a dearer way not to wait.
/// </summary>
public sealed class PricesOfOtherBuffsTests() : PriceTests(ContentWith(Tables()))
{
    private const string Research = "research_specs.xml";
    private const string Speedup = "job_speedup_resource_specs.xml";

    private static Dictionary<string, string> Tables()
    {
        var table = XDocument.Parse(Read(Research));
        foreach (var (effect, operation, resources) in new[] { (20001, "ADD", ""), (20003, "SUB", ""), (20004, "ADD", "3"), (20005, "MULTIPLY_SUB", ""),
            (20006, "MULTIPLY_SUB", "2 5"), (20008, "SUB", ""), (20025, "ADD", "5") })
        {
            var row = table.Root!.Elements("research_effects").Single(row => (int)row.Attribute("buff_id")! == effect);
            row.SetAttributeValue("op", $"BUFF_OPERATION_{operation}");
            row.Add(new XElement("attributes", new XAttribute("resources", resources)));
        }

        return new() { [Research] = table.ToString(), [Speedup] = Read(Speedup).Replace("modifier=\"1\"", "modifier=\"1.5\"", StringComparison.Ordinal) };

        static string Read(string name) => File.ReadAllText(Path.Combine(LocalServerOptions.ShippedContent, "server", "records", name));
    }
}
