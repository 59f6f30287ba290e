/*
 * These tests prepare an account on the local server, place orders through the client's own
 * services, and check what the client then holds. Each one enters the game, waits for its control
 * commands, and syncs fully before it reads a price or a ship. Cost objects are kept across an
 * order and read again afterwards, so amounts needed for comparison are copied into locals first.
 * Orders go through Do, or straight to the fleet service where the test must act before the answer
 * comes. Timed work is either stepped through or finished by speeding up its job.
 */
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Storage;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Ship = Vantro.OrvexServer.Models.Ship;

namespace Orvex.Game.Tests.Client;

/// <summary>Ships come, grow and go, for what the client shows.</summary>
public sealed class ShipyardTests : ClientBench
{
    private const int Shipyard = 15;

    private FleetService Fleets => Service<FleetService>();

    [Fact]
    public void ShipsAreBuiltForWhatTheirBlueprintsSay()
    {
        Enter();
        Control($"give module {Shipyard} 12").Wait();
        Control("give module 16 8").Wait();
        for (var resource = 1; resource <= 6; resource++)
            Control($"give resource {resource} 10000000").Wait();
        for (var ship = 5; ship <= 8; ship++)
            Control($"give plan {ship} 100").Wait();
        StepUntil(Sync(SyncLevel.Full));

        var blueprints = Service<InventoryService>().GetAllHullBlueprints(excludeSentinels: true, excludeCantViewShips: false, includeSyntheticItem: false);
        Assert.Equal(8, blueprints.Count);
        // The account is stocked once and pays for two ships of each blueprint, so the Ready check
        // on each turn also shows that earlier turns left enough.
        foreach (var blueprint in blueprints)
        {
            Assert.Equal(ActionStatus.Ready, blueprint.GetActionStatus(ActionType.Purchase));
            // Prices, balances and the ship count are taken before either order. With 3 ships at
            // this point, the instant build must give 4 and the finished job 5.
            var (cost, atOnce, ships) = (blueprint.GetActionCost(ActionType.Purchase)![0], blueprint.GetInstantCost(ActionType.Purchase), Fleets.GetNumOwnedShips());
            var (price, owned, premium, money) = (cost.Cost.Amount, cost.Owned!.Amount, atOnce!.Cost.Amount, atOnce.Owned!.Amount);
            Do<int>(callbacks => Fleets.BuildShip(blueprint, callbacks, instant: true));
            Assert.Equal((money - premium, ships + 1), (atOnce.Owned.Amount, Fleets.GetNumOwnedShips()));

            Do<int>(callbacks => Fleets.BuildShip(blueprint, callbacks, instant: false));
            // The balance was read before the instant build as well, so this holds only if that
            // build took premium currency and left this resource alone.
            Assert.Equal(owned - price, cost.Owned.Amount);
            // Single fails on a leftover job, so each turn relies on the previous turn's job
            // having been finished by its speedup.
            var job = Assert.Single(Service<JobService>().GetJobsOfType(JobType.ShipConstruction, isAllianceJobs: false));
            Assert.Equal(blueprint.GetActionTimeCost(ActionType.Purchase)!.TotalDuration, job.TotalDuration);
            Do<string>(callbacks => Service<JobService>().SpeedupJob(job, callbacks));
            Assert.Equal(ships + 2, Fleets.GetNumOwnedShips());
        }
    }

    [Fact]
    public void RepairsTakeTheirTimeAndCostWhatTheySay()
    {
        Enter();
        Control("give module 18 1").Wait();
        Control("give ship 2").Wait();
        Control("give damage 1").Wait();
        Control("give resource 1 1000").Wait();
        Control("give resource 2 100000").Wait();
        StepUntil(Sync(SyncLevel.Full));
        Step(1, 2);
        // The first fleet is repaired over time and the second at once, so both ways are tried
        // from the same damaged start.
        var fleets = Fleets.GetAllPlayerFleets().Take(2).ToList();
        Assert.All(fleets, fleet => Assert.Equal((true, ActionStatus.Ready), (fleet.IsDestroyed, fleet.GetActionStatus(ActionType.Repair))));

        var (price, atOnce) = (fleets[0].GetActionCost(ActionType.Repair)![0], fleets[1].GetInstantCost(ActionType.Repair));
        var (cost, owned, premium, money) = (price.Cost.Amount, price.Owned!.Amount, atOnce!.Cost.Amount, atOnce.Owned!.Amount);
        var duration = fleets[0].GetActionTimeCost(ActionType.Repair)!.TotalDuration;
        // A free repair would prove nothing about payment, and a very short one could be over
        // before the halfway check.
        Assert.True(cost > 0 && premium > 0 && duration.TotalSeconds > 10);
        Do<int>(callbacks => Fleets.InstantRepairFleet(fleets[1].ID, callbacks));
        Assert.Equal((money - premium, false), (atOnce.Owned.Amount, fleets[1].IsDamaged));

        Do<int>(callbacks => Fleets.RepairFleet(fleets[0].ID, callbacks));
        Assert.Equal((owned - cost, FleetState.Repairing), (price.Owned.Amount, fleets[0].CurrentState));
        // The cast comes before the division, so halves are whole numbers. For 61 seconds this
        // steps 30 and the later call 35, which makes 65 and passes the end even though halving
        // dropped one.
        Step(1, (int)duration.TotalSeconds / 2);
        Assert.True(fleets[0].IsRepairing);
        Step(1, (int)duration.TotalSeconds / 2 + 5);
        // The sync brings in the server's view once the time has run out, before the fleet is
        // expected back in dock.
        StepUntil(Sync(SyncLevel.Full));
        Step(1, 2);
        Assert.Equal((false, false, FleetState.Docked), (fleets[0].IsRepairing, fleets[0].IsDamaged, fleets[0].CurrentState));
        Assert.Empty(Errors);
    }

    [Fact]
    public void AShipWhoseLevelsAndPartsAreDoneIsPromoted()
    {
        Enter();
        Control("give module 18 1").Wait();
        Control("give ship 1 1 4").Wait();
        Control("give research 9 3").Wait();
        for (var resource = 1; resource <= 6; resource++)
            Control($"give resource {resource} 100000").Wait();
        var (player, ships) = (Host.Get<AccountBook>().People().Single(), Host.Get<Ships>());
        var fourth = ships.AllOf(player).Select(id => ships.Find(player, id)!).Single(static ship => ship.Level == 4);
        // The experience is written straight to the server's store, and must be there before the
        // full sync for the client to see it. With 251 points the ship lacks 749 for its next
        // level.
        Host.Get<Database>().InTransaction(() => ships.Store(fourth with { Experience = 251 }));
        StepUntil(Sync(SyncLevel.Full));
        var ship = Fleets.GetAllPlayerShips().Find(ship => ship.Level == 4)!;
        var iron = ship.GetActionCost(ActionType.Promote)![0];
        var (lacking, owned) = (ship.GetRequiredXPForNextLevel(), iron.Owned!.Amount);
        Assert.Equal(749, lacking);
        Do<int>(callbacks => Fleets.InstantShipLevel(ship.ID, callbacks));
        // Each missing point costs one unit of the resource that promotion also uses, so 749
        // points take 749 units.
        Assert.Equal((5, owned - lacking), (ship.Level, iron.Owned.Amount));

        for (var slot = 0; slot < ship.Components!.Count; slot++)
        {
            // Slots that are empty or have no upgrade are passed over; otherwise the first upgrade
            // listed is the one fitted.
            if (ship.Components[slot] is not { UpgradeIds: [var better, ..] })
                continue;
            var asked = Fleets.GetBlueprintCosts(ship, Service<SpecService>().GetBlueprintSpecByOutputId(better), excludeFactionBuffs: false)![0];
            // The slot is copied because a for loop shares one variable among its turns, and a
            // lambda that captured it would follow later increments.
            var (price, held, place) = (asked.Cost.Amount, asked.Owned!.Amount, slot);
            Do<Ship>(callbacks => Fleets.UpgradeShipComponent(ship.ID, place, callbacks));
            Assert.Equal((held - price, better), (asked.Owned.Amount, ship.ComponentIds![slot]));
        }

        var (cost, time) = (iron.Cost.Amount, ship.GetActionTimeCost(ActionType.Promote)!.TotalDuration);
        // The balance is read afresh, since levelling and part upgrades may have spent the same
        // resource.
        owned = iron.Owned.Amount;
        Do<Ship>(callbacks => Fleets.TierUpShip(ship.ID, callbacks));
        Assert.Equal(owned - cost, iron.Owned.Amount);
        var job = Assert.Single(Service<JobService>().GetJobsOfType(JobType.ShipTierUp, isAllianceJobs: false));
        Assert.Equal(time, job.TotalDuration);
        Do<string>(callbacks => Service<JobService>().SpeedupJob(job, callbacks));
        Assert.Equal(2, ship.Tier);
        Assert.Empty(Errors);
    }

    /// <summary>The client asks again; the server has done it already.</summary>
    [Fact]
    public void AnOrderWhoseAnswerIsLostIsPaidOnce()
    {
        Enter();
        Control("give resource 1 1000").Wait();
        StepUntil(Sync(SyncLevel.Full));
        var blueprint = Service<InventoryService>().GetInventoryBlueprintItemById(1, BlueprintOutputType.BlueprintOutputHull, ownedOnly: true);
        var (price, ships) = (blueprint!.GetInstantCost(ActionType.Purchase), Fleets.GetNumOwnedShips());
        var (cost, owned) = (price!.Cost.Amount, price.Owned!.Amount);
        // At a price of zero, paying once and paying twice would look the same.
        Assert.True(cost > 0);

        Control("lose fleet/build").Wait();
        // Success and failure both add to the count, so a final 1 means exactly one callback of
        // either kind.
        var answers = 0;
        Fleets.BuildShip(blueprint, new CallbackContainer<int>(_ => answers++, _ => answers++), instant: true);
        // These steps let the order go out while answers are still being lost; healing comes only
        // afterwards, so the order has to survive the gap.
        Step(1, 3);
        Control("heal").Wait();
        StepUntil(() => answers > 0);
        // Syncing and stepping on after the first answer gives a second charge, ship or callback
        // the chance to show up in the final comparison.
        StepUntil(Sync(SyncLevel.Full));
        Step(1, 2);
        Assert.Equal((1, owned - cost, ships + 1), (answers, price.Owned.Amount, Fleets.GetNumOwnedShips()));
    }
}
