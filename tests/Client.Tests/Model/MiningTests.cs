/*
 * Follows mining slots as the server's snapshots replace one another. The Slot helper builds a
 * server-side slot, MiningNodeData wraps these in lasting MiningSlotData objects, and
 * UpdateNodeData matches new snapshots to them by id, reporting dropped and added slots through
 * two lists. Amounts are worked out from the time of occupation, the rate and the hold's limit.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Model;

public class MiningTests
{
    static readonly ResourceSpec Ore = new() { Id = 5 };

    [Fact]
    public void ASlotRunsDownWhileTheFleetFillsItsHold()
    {
        using var time = new ManualTime();
        var mine = new MiningNodeData(new MiningNode([Slot(1, fleet: 7, secondsAgo: 100)]), new NodeAddress(1001, 3));
        var slot = mine.MiningSlots.Single();
        slot.SlotResourceData = new MutableResourceData(Ore, 1000);

        // 2 a second, of which 300 can be taken.
        Assert.InRange(slot.SlotResourceData.Amount, 790, 800);
        // Start times are written in whole seconds, so up to one second more than 100 may seem to
        // have passed; the ranges leave room for that.
        Assert.InRange(slot.FleetCollectedAmount!.Amount, 200, 210);
        // The hold ends it before the ore does: 300 - 200 = 100 left at 2 a second makes 50
        // seconds.
        Assert.InRange(slot.TimeToDepletion(), 45, 50);
        Assert.InRange(Slot(1, fleet: 7, secondsAgo: 100).AmountMined, 200, 210);

        // 100000 seconds would yield 200000, but the hold takes 300, so 700 of the 1000 stay in
        // the slot.
        mine.UpdateNodeData(new MiningNode([Slot(1, fleet: 7, secondsAgo: 100000)]), ref _gone, ref _new);
        Assert.Equal((700, 300), (slot.SlotResourceData.Amount, slot.FleetCollectedAmount.Amount));
        Assert.Equal(300, Slot(1, fleet: 7, secondsAgo: 100000).AmountMined);
    }

    [Fact]
    public void SlotsStayTheSameObjectsUntilTheServerDropsThem()
    {
        using var log = new RecordedLog();
        var mine = new MiningNodeData(new MiningNode([Slot(1), Slot(2), Slot(3, isActive: false)]), new NodeAddress(1001, 3));
        Assert.Equal("Slot 3 - is not active", Assert.Single(log.Lines));
        var (first, second) = (mine.MiningSlots[0], mine.MiningSlots[1]);

        mine.UpdateNodeData(new MiningNode([Slot(4), Slot(1, fleet: 9)]), ref _gone, ref _new);
        // Slot 1 keeps its place ahead of the new slot 4, though the server named 4 first.
        Assert.Equal([1, 4], mine.MiningSlots.Select(slot => slot.ID));
        Assert.Same(first, mine.MiningSlots[0]);
        Assert.Same(second, Assert.Single(_gone));
        Assert.Equal(4, Assert.Single(_new).ID);
    }

    [Fact]
    public void ASlotUnderAttackStaysSoUntilTheBattleIsOver()
    {
        var slot = new MiningSlotData(new MiningNodeData(new MiningNode([]), new NodeAddress(1001, 3)), Slot(1, fleet: 7, isLocked: true));
        slot.RefreshState();
        // A second refresh without a change must leave PreviousState at Unknown rather than copy
        // the current state over it.
        slot.RefreshState();
        Assert.Equal((MiningSlotState.Unknown, MiningSlotState.BattleInProgress), (slot.PreviousState, slot.CurrentState));

        slot.UpdateSlotData(Slot(1));
        slot.SlotResourceData = new MutableResourceData(Ore, 0);
        slot.RefreshState();
        Assert.Equal((MiningSlotState.BattleInProgress, MiningSlotState.Depleted), (slot.PreviousState, slot.CurrentState));
    }

    /// <summary>
    /// xUnit makes a new instance for each test, so both lists start empty.
    /// </summary>
    List<MiningSlotData> _gone = [];
    List<MiningSlotData> _new = [];

    static MiningSlot Slot(long id, long fleet = -1, int secondsAgo = 0, bool isActive = true, bool isLocked = false) => new()
    {
        SlotID = id, DeployedFleetId = fleet, IsOccupied = fleet != -1, IsActive = isActive, IsLockedInBattle = isLocked,
        OccupyTimeString = Clock.Source.GetUtcNow().UtcDateTime.AddSeconds(-secondsAgo).ToString("s"),
        PointData = new MiningNodeParams { Amount = 1000, ResourceID = Ore.Id, Rate = 3600 },
        DockPointMetaData = new DockPointMetaData { CollectableResourceAmount = 300, MiningRateMultiplier = 2 }
    };
}
