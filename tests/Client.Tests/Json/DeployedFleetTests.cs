/*
 * Checks what the fleet and slot records work out from their raw JSON: mined cargo over time,
 * ships joined from several tables, defaults for null entries, and a slot whose parameters may be
 * of several kinds. The documents are read through Read of the base class, which also registers
 * the readers.
 */
using System.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Client.Tests.Json;

public class DeployedFleetTests : JsonCase
{
    /// <summary>
    /// Five dollar signs let single and double braces stand as JSON. The occupation time is counted
    /// back from Clock.Source, so a negative minedSeconds puts it in the future.
    /// </summary>
    static DeployedFleetJSON MiningFleet(double minedSeconds, int collectable, long resource = 1) => Read<DeployedFleetJSON>($$$$$"""
        {"fleet_data":{"cargo":{"resources":{"1":100}},"cargo_max":130,"armada_attack_id":9},
         "dock_point_data":{"occupy_time":"{{{{{Clock.Source.GetUtcNow().UtcDateTime.AddSeconds(-minedSeconds):O}}}}}","point_data":{"res":{{{{{resource}}}}},"rate":3600},"metadata":{"clct":{{{{{collectable}}}}},"mn_rt_md":2}}}
        """);

    /// <summary>
    /// The figures agree with 3600 an hour, doubled by mn_rt_md: 10.2 seconds give 20.4, counted as
    /// 20. After 60 seconds the gain stops at the collectable 50, even though 150 is above
    /// cargo_max. A start in the future gains nothing.
    /// </summary>
    [Theory]
    [InlineData(10.2, 50, 1, "1=120")]
    [InlineData(60, 50, 1, "1=150")]
    [InlineData(10.2, 50, 2, "1=100 2=20")]
    [InlineData(-30, 50, 1, "1=100")]
    public void A_mining_fleet_gains_cargo_as_time_passes(double seconds, int collectable, long resource, string expected)
    {
        // Set up before the fleet is made, because MiningFleet reads the clock while it builds the
        // text.
        using var time = new ManualTime();
        DeployedFleetJSON fleet = MiningFleet(seconds, collectable, resource);
        Assert.Equal(expected, string.Join(' ', fleet.CalculateExtrapolatedResources()!.Select(entry => $"{entry.Key}={entry.Value}")));
        Assert.Equal((100, 130, 9), (fleet.GetTotalCargo(), fleet.GetTotalProjectedCargo(), fleet.ArmadaAttackId));
        // The calculation returns its own result and leaves the stored amount at 100.
        Assert.Equal(100, fleet.ExtrapolatedResources![1]);
    }

    [Fact]
    public void Ships_come_from_the_tables_of_the_fleet_once()
    {
        DeployedFleetJSON fleet = Read<DeployedFleetJSON>("""
            {"ship_ids":[11,12],"hull_ids":[501,502],"ship_tiers":{"11":2,"12":3},"ship_levels":{"11":10,"12":20},"ship_level_percentages":{"11":0.5,"12":0.25},
             "ship_attributes":{},"ship_stats":{},"ship_components":{"12":[7,8]},"stats":{"105":1.5},"attributes":{},"internal_stats":{"5":0,"6":2.5},
             "active_buffs":[{"buff_id":1,"ranks":[3]},null,{"buff_id":2}],"node_address":null,"current_coords":null,"status_counters":[{"status_id":3,"counter":2},null]}
            """);
        DeployedShip ship = fleet.Ships[12];
        // Ship 12 is second in ship_ids and so takes the second hull, 502, while tier, level and
        // percentage are looked up by the ship's id.
        Assert.Equal((502, 3, 20, 0.25f), (ship.HullId, ship.Tier, ship.Level, ship.LevelPercentage));
        Assert.Equal(new long[] { 7, 8 }, ship.ComponentIds);
        Assert.Same(fleet.Ships, fleet.GetDeployedShips());
        Assert.Equal(new long[] { 1, 2 }, fleet.FleetActiveBuffs.Select(buff => buff.BuffId));
        // Resource 5 has a 0 in internal_stats and gets the 1.5 of stats 105 instead, while
        // resource 6 keeps its own 2.5.
        Assert.Equal((1.5f, 2.5f), (fleet.GetMiningRateForResource(5), fleet.GetMiningRateForResource(6)));
        Assert.True(fleet.NodeAddress == new NodeAddress(0, 0, 0) && fleet.CurrentCoords!.X == 0);
        // A null counter stays in the list as zeros, unlike the null buff above, which is dropped.
        Assert.Equal(new[] { (3L, 2L), (0L, 0L) }, fleet.StatusCounters!.Select(counter => (counter.StatusId, counter.Counter)));
        Assert.Equal(fleet.Ships.Keys, new DeployedFleet(fleet).DeployedShips.Keys);
    }

    [Fact]
    public void A_slot_takes_the_parameters_of_its_last_kind()
    {
        EntitySlot slot = Read<EntitySlot>("""
            {"slot_id":1,"slot_item_id":0,"worker_slot_params":null,"consumable_slot_params":{"activator_id":"u"},
             "worker_slot_params":{"job_id":"j","start_time":90.5,"duration":60,"params":{"module_id":4,"level":2}}}
            """);
        // The worker parameters come first as null, then the consumable ones, then worker again,
        // and the last one read decides the case. An item id of 0 stays 0 and is not taken for a
        // missing one.
        Assert.Equal((0, EntitySlot.ParamsOneofCase.WorkerSlotParams), (slot.SlotItemId, slot.ParamsCase));
        Assert.Equal(("j", 60, 4), (slot.WorkerSlotParams.Job.Uuid, slot.WorkerSlotParams.Job.Duration, slot.WorkerSlotParams.Job.StarbaseConstructionParams.ModuleId));
        Assert.Null(Read<EntitySlot>("""{"slot_item_id":null}""").SlotItemId);
    }
}
