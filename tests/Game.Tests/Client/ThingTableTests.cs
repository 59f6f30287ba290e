using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Slots;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What developers leaf through.</summary>
[Collection("one client")]
public sealed class ThingTableTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AllThingsAndPlacesCanBeLeafedThrough()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        var boosts = new ConsumableInventoryItemCheats();
        Assert.Equal("BUILDING", boosts.SubCategoryName);
        Assert.True(boosts.TryGetSelectedInventoryItemId(out var first));
        boosts.InventoryItemIndexTracker.IncrementSelectedIndex();
        Assert.True(boosts.TryGetSelectedInventoryItemId(out var second) && second != first);
        Assert.Contains(second, boosts.GetAllInventoryItems());
        Assert.Equal("Avatar", new CosmeticInventoryItemCheats().SubCategoryName);

        var places = new EntitySlotsListTracker();
        Assert.Equal((SlotType.Consumable, "NULL"), (places.SelectedSlotType, places.EntitySlotItemId));
        for (var i = 0; i < Enum.GetValues<SlotType>().Length; i++)
            places.IncrementSlotTypeIndex();
        Assert.Equal(SlotType.Consumable, places.SelectedSlotType);
        places.DecrementEntityTypeIndex();
        Assert.Equal((EntityType.Ship, "No Entity Slots"), (places.SelectedEntityType, places.EntitySlotId));
    }

    [Fact]
    public void APlaceInAListThatGrowsShorterStaysInIt()
    {
        var list = Enumerable.Range(0, 10).ToList();
        var tracker = new SelectedListIndexTracker(list, -1);
        tracker.IncrementSelectedIndex();
        Assert.Equal(0, tracker.Index);
        tracker.DecrementSelectedIndex();
        Assert.Equal(9, tracker.Index);
        list.RemoveRange(3, 7);
        Assert.Equal(2, tracker.Index);
        list.Clear();
        Assert.False(tracker.IsValid);
    }
}
