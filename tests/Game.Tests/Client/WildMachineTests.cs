using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.ForbiddenTechs;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Networking.Core;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.ForbiddenTechs;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What the player does with wild machines, by clicks.</summary>
[Collection("one client")]
public sealed class WildMachineTests : IDisposable
{
    private const long Bones = 803, Saw = 810;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>Finds the last piece of one, buys places in two ships, builds it in, moves it, swaps it, and takes it out.</summary>
    [Fact]
    public void AMachineIsFoundBuiltInMovedAndSwapped()
    {
        Arrive("officer osei", "officer ferrow", "ship 6", "ship 7", "resource 4 10000", "resource 421 100", $"tech {Saw}", $"tech {Bones} 19");
        var fleets = FleetsManager.Instance.GetAllPlayerFleets().Where(static fleet => fleet.HullId is 6 or 7).ToList();
        _bench.Go(SectionID.ShipManagement_Details, fleets[0]);
        _bench.Pass(1);
        _bench.Click("facts/machine");
        _bench.Await(SectionID.ForbiddenTech_Management);
        _bench.Pass(1);

        Pick(Bones);
        Assert.Contains("19 / 20", _bench.Texts);
        _bench.Control($"give tech {Bones} 1");
        _bench.StepUntil(() => _bench.Shows("orders/improve"));
        _bench.Pass(1);
        Assert.Contains("Level 1 of 5", _bench.Texts);

        // Without a place it can't be built in, and the button says so.
        _bench.Click("orders/build");
        _bench.Pass(1);
        Assert.Equal(0, _bench.Asked("forbidden_tech/slot"));
        Assert.Contains(_bench.Texts, static words => words.StartsWith("This ship has no slot", StringComparison.Ordinal));

        _bench.Press(Key.Escape);
        _bench.Pass(1);
        ClearPlace();
        var strength = fleets[0].GetStat(StatType.TotalStrength).CurrentValue;
        _bench.ClickTwice("orders/build");
        ExpectAboard(Bones, 0);
        Assert.True(_bench.Shows("carrier/name"), "Its panel names the ship that carries it.");
        Assert.Equal(1, _bench.Asked("forbidden_tech/slot"));
        Assert.True(fleets[0].GetStat(StatType.TotalStrength).CurrentValue > strength, "It makes its ship stronger.");

        // An empty ship leaves the choice to the player.
        foreach (var tech in (long[])[Bones, Saw])
        {
            Pick(tech);
            _bench.Click("ship/next");
            _bench.Pass(1);
            Assert.Equal(tech, Picked());
            _bench.Click("ship/previous");
            _bench.Pass(1);
        }

        _bench.Click("ship/next");
        _bench.Pass(1);
        ClearPlace();
        Pick(Bones);
        _bench.Click("orders/build");
        ExpectAboard(0, Bones);

        // The slot of a ship shows what is in it, and not what was on view last.
        Pick(Saw);
        _bench.Click("orders/build");
        _bench.StepUntil(() => PlayBench.TakesClicks(_bench.Find("swap/box/answers/yes")));
        _bench.Go(SectionID.ShipManagement_Details, fleets[1]);
        _bench.Pass(1);
        _bench.Click("facts/machine");
        _bench.Await(SectionID.ForbiddenTech_Management);
        _bench.Pass(1);
        Assert.False(PlayBench.TakesClicks(_bench.Find("swap/box/answers/yes")), "A question ends with its visit.");
        Assert.Equal(Bones, Picked());

        // Whoever only looked elsewhere finds what they had picked.
        Pick(Saw);
        _bench.Go(SectionID.GameSettings);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.ForbiddenTech_Management);
        _bench.Pass(1);
        Assert.Equal(Saw, Picked());
        _bench.Click("orders/build");
        _bench.Pass(1);
        _bench.ClickTwice("swap/box/answers/yes");
        ExpectAboard(0, Saw);
        _bench.StepUntil(() => !PlayBench.TakesClicks(_bench.Find("swap/box/answers/yes")));
        Assert.Equal(2, _bench.Asked("forbidden_tech/slot"));

        Pick(Saw);
        _bench.Click("orders/build");
        ExpectAboard(0, 0);
        Assert.False(_bench.Shows("carrier/name"));

        // Nobody works on a ship that is away, and the button says so as soon as it has left.
        _bench.Control("send 1001");
        _bench.StepUntil(() => fleets.TrueForAll(static fleet => fleet.IsDeployed));
        _bench.Pass(1);
        _bench.Click("orders/build");
        _bench.Pass(1);
        Assert.Equal(2, _bench.Asked("forbidden_tech/slot"));
        Assert.Contains(_bench.Texts, static words => words.StartsWith("This works only in dock", StringComparison.Ordinal));

        void ExpectAboard(params long[] techs)
        {
            _bench.StepUntil(() => fleets.Select(static fleet => fleet.Ship!.TryGetEquippedForbiddenTechId(out var id) ? id : 0).SequenceEqual(techs));
            _bench.Pass(1);
        }
    }

    /// <summary>Whoever can't pay for a place yet finds out here what it costs.</summary>
    [Fact]
    public void APlaceThatIsTooDearIsShownAllTheSame()
    {
        Arrive("officer osei", "officer ferrow", "ship 6", "ship 7");
        _bench.Go(SectionID.ShipManagement_Details, FleetsManager.Instance.GetAllPlayerFleets().First(static fleet => fleet.HullId is 6 or 7));
        _bench.Pass(1);
        Assert.True(_bench.Shows("facts/machine"));
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.Go(SectionID.ShipManagement_Details, FleetsManager.Instance.GetAllPlayerFleets().First(static fleet => fleet.HullId is not 6 and not 7));
        _bench.Pass(1);
        Assert.False(_bench.Shows("facts/machine"), "Its tier is too low.");
    }

    /// <summary>The question about one ship goes with Escape, and with whatever leads the player to another ship.</summary>
    [Fact]
    public void AQuestionAboutOneShipIsNotAskedAtTheNext()
    {
        Arrive("officer osei", "officer ferrow", "ship 6", "ship 7", "resource 4 10000");
        var fleets = FleetsManager.Instance.GetAllPlayerFleets().Where(static fleet => fleet.HullId is 6 or 7).ToList();
        Open(fleets[0]);
        _bench.Click("locked/clear");
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        Assert.Equal((SectionID.ForbiddenTech_Management, false), (Hub.SectionManager.CurrentSection, IsAsked()));

        _bench.Click("locked/clear");
        _bench.Pass(1);
        _bench.Go(SectionID.Starbase_Exterior);
        Open(fleets[1]);
        Assert.False(IsAsked());

        _bench.Click("locked/clear");
        _bench.Pass(1);
        _bench.Go(SectionID.InventoryList);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.ForbiddenTech_Management);
        _bench.Pass(1);
        Assert.False(IsAsked());

        bool IsAsked() => _bench.Shows("clear/box/answers/yes") && PlayBench.TakesClicks(_bench.Find("clear/box/answers/yes"));

        void Open(FleetPlayerData ship)
        {
            _bench.Go(SectionID.ForbiddenTech_Management, ship.UiOrderIndex);
            _bench.Pass(1);
        }
    }

    /// <summary>Tries until a failure and a success have come, each told as what it is.</summary>
    [Fact]
    public void AMachineIsImprovedByTriesThatMayFail()
    {
        Arrive("resource 421 5000", "resource 422 100", $"tech {Saw}");
        _bench.Go(SectionID.ForbiddenTech_Management);
        _bench.Pass(1);
        Pick(Saw);
        _bench.Click("orders/improve");
        _bench.Await(SectionID.ForbiddenTech_Showcase);

        var tech = ForbiddenTechManager.Instance.GetForbiddenTechById(Saw)!;
        HashSet<bool> outcomes = [];
        for (var tries = 1; outcomes.Count < 2 || tech.Tier < 2; tries++)
        {
            Assert.True(tries < 40, "It goes on for ever.");
            _bench.StepUntil(() => _bench.Shows("offer/level") || _bench.Shows("offer/tier"));
            _bench.Pass(0.5f);
            var (step, before, chance) = (_bench.Shows("offer/tier") ? "tier" : "level", tech.Level + tech.Tier, _bench.TextOf("offer/chance"));
            _bench.Click("offer/" + step);
            _bench.Pass(1);
            _bench.ClickText("CONFIRM");
            _bench.StepUntil(() => _bench.TextOf("card/title") is "It works!" or "It bit back" && _bench.Asked($"forbidden_tech/{step}_up") > 0 && PlayBench.TakesClicks(_bench.Find("card/on")));
            var hasWorked = tech.Level + tech.Tier > before;
            Assert.Equal(hasWorked ? "It works!" : "It bit back", _bench.TextOf("card/title"));
            Assert.Equal(tries, _bench.Asked("forbidden_tech/level_up") + _bench.Asked("forbidden_tech/tier_up"));
            outcomes.Add(hasWorked);
            if (hasWorked)
                _bench.Click("card/on");
            else
                _bench.Press(Key.Escape);
            _bench.Pass(0.5f);
            Assert.Equal((SectionID.ForbiddenTech_Showcase, false), (Hub.SectionManager.CurrentSection, PlayBench.TakesClicks(_bench.Find("card/on"))));
            if (!hasWorked)
                Assert.NotEqual(chance, _bench.TextOf("offer/chance"));
        }
    }

    [Fact]
    public void ADamagedShipIsRepairedBeforeAMachineIsBuiltIn()
    {
        Arrive("officer osei", "ship 6", "resource 4 10000", $"tech {Saw}");
        var fleet = Fleet(6);
        _bench.Go(SectionID.ForbiddenTech_Management, fleet.UiOrderIndex);
        _bench.Pass(1);
        ClearPlace();
        Pick(Saw);
        _bench.Control("give damage 0.5");
        _bench.StepUntil(() => fleet.IsDamaged);
        _bench.Pass(1);
        _bench.Click("orders/build");
        _bench.StepUntil(() => _bench.Texts.Contains("This ship has to be repaired first."));
        Assert.Equal(0, _bench.Asked("forbidden_tech/slot"));
    }

    /// <summary>Neither on the machine that she carries nor on the place for one.</summary>
    [Fact]
    public void NobodyWorksOnAShipThatIsOut()
    {
        const string Reason = "This ship has to come home first.";
        Arrive("officer osei", "officer ferrow", "ship 6", "ship 7", "resource 4 10000", "resource 421 5000", $"tech {Saw}");
        var (carrier, other) = (Fleet(6), Fleet(7));
        _bench.Go(SectionID.ForbiddenTech_Management, carrier.UiOrderIndex);
        _bench.Pass(1);
        ClearPlace();
        Pick(Saw);
        _bench.Click("orders/build");
        _bench.StepUntil(() => carrier.Ship!.TryGetEquippedForbiddenTechId(out _));
        _bench.Control("send 1001");
        _bench.StepUntil(() => carrier.IsDeployed && other.IsDeployed);
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.Go(SectionID.ForbiddenTech_Management, other.UiOrderIndex);
        _bench.Pass(1);
        _bench.Click("locked/clear");
        _bench.Pass(1);
        _bench.Click("clear/box/answers/yes");
        _bench.StepUntil(() => _bench.Texts.Contains(Reason));
        Assert.Equal(1, _bench.Asked("add_forbidden_tech_slot"));
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        _bench.Click("clear/box/close");

        _bench.Pass(1);
        Pick(Saw);
        _bench.Click("orders/improve");
        _bench.Await(SectionID.ForbiddenTech_Showcase);
        _bench.StepUntil(() => _bench.Shows("offer/level"));
        _bench.Pass(1);
        _bench.Click("offer/level");
        _bench.StepUntil(() => _bench.Texts.Contains(Reason));

        // As soon as she is home, the same button asks.
        _bench.StepUntil(() => carrier.CurrentState == FleetState.IdleInSpace, 200);
        DeploymentManager.Instance.RecallFleet(carrier.ID, false, new CallbackContainer<int>(static _ => { }, static error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => !carrier.IsDeployed, 200);
        _bench.Pass(1);
        _bench.Click("offer/level");
        _bench.StepUntil(() => _bench.Texts.Contains("Try for the next level?"));
        Assert.Equal(0, _bench.Asked("forbidden_tech/level_up"));
    }

    /// <summary>Also after a look at the scrapyard, which shows each ship of the hangar in a fleet that it makes up.</summary>
    [Fact]
    public void AMachineComesFromTheShipInTheHangar()
    {
        Arrive("module 41 5", "ship 6", "ship 1", "ship 7", "resource 4 20000", "resource 421 100", $"tech {Saw}");
        var (first, idle) = (FleetsManager.Instance.GetAllPlayerFleets()[0], FleetsManager.Instance.GetIdleShips().Single());
        OrvexApp.Service<FleetService>().ModifyFleet(first.ID, [Fleet(6).Ship!.ID], new CallbackContainer<int>(static _ => { }, static error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => first.HullId == 6);
        _bench.Server.Get<Database>().InTransaction(() =>
        {
            var (slots, player) = (_bench.Server.Get<TechSlots>(), _bench.Server.Get<AccountBook>().People().Single());
            slots.Open(player, first.Ship!.ID);
            slots.Open(player, idle.ID);
            slots.BuildIn(player, idle.ID, Saw, slots.Of(player).Single(slot => slot.ForbiddenTechSlotParams.OwnerId == idle.ID).Id);
        });

        _bench.Go(SectionID.ShipScrapping_List);
        _bench.Pass(1);
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.Go(SectionID.ForbiddenTech_Management, first.UiOrderIndex);
        _bench.Pass(1);
        Pick(Saw);
        Assert.Contains("In a ship in the hangar", _bench.Texts);
        _bench.Click("orders/build");
        _bench.StepUntil(() => first.Ship!.TryGetEquippedForbiddenTechId(out var tech) && tech == Saw);
    }

    /// <summary>Under its own heading, with nobody who works for the player in between.</summary>
    [Fact]
    public void WhatImprovesMachinesLiesInTheInventory()
    {
        Arrive("resource 421 5", "resource 422 5");
        _bench.Go(SectionID.InventoryList, "other");
        _bench.Pass(1);
        var inventory = InventoryManager.Instance.GetContextForInventoryTab(InventoryTabOptions.Special);
        Assert.Equal([411, 412, 421, 422], inventory.InventoryItemList.TakeLast(4).Select(static item => item.RefId));
        Assert.Equal(inventory.ListCount - 4, inventory.GroupingData![^1].First);
        Assert.Contains("FOR OFFICERS AND MACHINES", _bench.Texts);
    }

    private void Arrive(params string[] gifts)
    {
        _bench.ArriveAtHome();
        foreach (var gift in (string[])["module 0 12", "module 18 1", "module 19 1", .. gifts])
            _bench.Control($"give {gift}");
        _bench.StepUntil(() => _bench.Shows("box/collect"));
        _bench.Pass(1);
        _bench.Click("box/collect");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Pass(1);
    }

    private static FleetPlayerData Fleet(long hull) => FleetsManager.Instance.GetAllPlayerFleets().Single(fleet => fleet.HullId == hull);

    private static long Picked() => Scenes.FindAny<ForbiddenTechManagementViewController>()!.CanvasContext.CurrentElement!.RefId;

    private void Pick(long tech)
    {
        _bench.Click(Scenes.FindAll<ForbiddenTechInventoryItemWidget>()
            .First(tile => tile.SceneObject.ActiveInHierarchy && tile.Context?.RefId == tech && tile.SceneObject.Name.StartsWith("machine", StringComparison.Ordinal)));
        _bench.Pass(1);
    }

    private void ClearPlace()
    {
        _bench.Click("locked/clear");
        _bench.Pass(1);
        _bench.ClickTwice("clear/box/answers/yes");
        _bench.StepUntil(() => _bench.Shows("place/free"));
        _bench.Pass(1);
    }
}
