using System;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Inventory;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What the player owns, buys and uses up.</summary>
public sealed class InventoryTests : ClientBench
{
    private const int Operations = 0;
    private const long NightShift = 1;
    private const long OpenSlipway = 3;

    // Places.
    private const long ForBuilding = 1101;
    private const long ForFights = 1201;
    private const long ForAll = 1401;

    private InventoryService Items => Service<InventoryService>();
    private ResourcesService Resources => Service<ResourcesService>();

    [Fact]
    public void ABoostIsUsedUpWorksInItsPlaceAndEnds()
    {
        Enter();
        Step(frames: 3);
        var boost = Items.FindInventoryItemByRefId(InventoryId.Consumables, NightShift);
        Assert.Equal((2, true, ActionType.Claim), (boost!.Count, boost.IsOwned, boost.InventoryAction));
        Assert.Equal(TimeSpan.FromSeconds(10), TimeOfUpgrade());

        StartBoost(NightShift, ForBuilding);
        Assert.Equal((1, TimeSpan.FromSeconds(8), NightShift), (boost.Count, TimeOfUpgrade(), HeldIn(ForBuilding)));
        Do<int>(callbacks => Service<StarbaseService>().UpgradeStarbaseModule(Operations, 2, false, callbacks));
        Assert.Equal(TimeSpan.FromSeconds(8), Service<StarbaseService>().GetModuleData(Operations)!.Job!.TotalDuration);

        Step(60, 61);
        StepUntil(Sync(SyncLevel.Full));
        Do<bool>(callbacks => Service<SlotService>().RequestAllEntitySlots(callbacks));
        Assert.Equal((0, TimeSpan.FromSeconds(10)), (HeldIn(ForBuilding), TimeOfUpgrade()));
        Assert.Empty(Errors);
    }

    /// <summary>Another one takes its place, and a place can be cleared. Both end what worked there.</summary>
    [Fact]
    public void APlaceHoldsOneBoost()
    {
        Enter();
        Step(frames: 3);
        StartBoost(NightShift, ForBuilding);
        StartBoost(OpenSlipway, ForBuilding);
        Assert.Equal((TimeSpan.FromSeconds(10), OpenSlipway), (TimeOfUpgrade(), HeldIn(ForBuilding)));
        Assert.Throws<Refusal>(() => Host.Get<Boosts>().Use(Host.Get<AccountBook>().People().Single(), NightShift, ForFights));
        StartBoost(NightShift, ForAll);
        Assert.Equal((TimeSpan.FromSeconds(8), NightShift), (TimeOfUpgrade(), HeldIn(ForAll)));
        Do<bool>(callbacks => Service<SlotService>().RequestClearEntitySlot(Place(ForAll), EntityType.Player, callbacks));
        StepUntil(Sync(SyncLevel.Full));
        Step(1, 2);
        Assert.Equal((TimeSpan.FromSeconds(10), 0, OpenSlipway), (TimeOfUpgrade(), HeldIn(ForAll), HeldIn(ForBuilding)));
        Assert.Empty(Errors);
    }

    [Fact]
    public void WhatIsMissingIsBoughtForThePriceThatIsShown()
    {
        Enter();
        Control("give resource 1 100000").Wait();
        StepUntil(Sync(SyncLevel.Full));
        var money = Resources.GetMainHardCurrency();
        foreach (var amount in new[] { 1, 40, 999, 5000, 123456 })
        {
            var wanted = new[] { 2, 3, 5 }.Select(id => new ResourceData(Resources.GetResourceSpec(id), amount)).ToList();
            Resources.TryGetResourceByID(2, out var ironvar);
            var (price, before, owned) = (Resources.ResourceToHardCurrency(wanted)!.Amount, money!.Amount, ironvar!.Amount);
            Do<int>(callbacks => Resources.BuyResources(wanted, callbacks));
            Assert.Equal((before - price, owned + amount), (money.Amount, ironvar.Amount));
        }

        Assert.Empty(Errors);
    }

    [Fact]
    public void WhatLiesInChestsComesHomeAndIsShown()
    {
        Enter();
        Step(frames: 3);
        Assert.Equal([2, 1], Items.GetInventory(InventoryId.Stacks)!.Items.Select(stack => stack.Count));
        Resources.TryGetResourceByID(2, out var ironvar);
        var before = ironvar!.Amount;
        OpenedChestsContent opened = default;
        Do<OpenedChestsContent>(callbacks => Assert.Equal(2, Items.OpenChestsAndGetContent(2, new CallbackContainer<OpenedChestsContent>(content =>
        {
            opened = content;
            callbacks.OnSuccess!(content);
        }, callbacks.OnError))));
        var found = opened.itemList!.Where(item => item.RefId == 2).Sum(item => item.Amount);
        Assert.Equal(2, opened.chestCount);
        Assert.True(found > 0);
        Assert.Equal(before + found, ironvar.Amount);
        Assert.Equal([0, 1], Items.GetInventory(InventoryId.Stacks)!.Items.Select(stack => stack.Count));
        Assert.Empty(Errors);
    }

    /// <summary>A crate's card counts all parts that the player has by then, not only its own.</summary>
    [Fact]
    public void PartsOfABlueprintAddUp()
    {
        Enter();
        var isKnown = false;
        while (!isKnown)
        {
            Control("give present 1").Wait();
            StepUntil(Sync(SyncLevel.Full));
            OpenedChestsContent opened = default;
            Do<OpenedChestsContent>(callbacks => Items.OpenInventoryAndGetContent(InventoryId.Alliance, new Bundle { BundleId = -1 }, new CallbackContainer<OpenedChestsContent>(content =>
            {
                opened = content;
                callbacks.OnSuccess!(content);
            }, callbacks.OnError)));
            foreach (var plan in opened.itemList!.Where(static item => item.ItemType == InventoryItemType.InventoryBlueprint))
            {
                var owned = Items.GetInventory(InventoryId.Blueprints)!.Items.Single(other => other.RefId == plan.RefId).Count;
                isKnown |= owned > plan.Count;
                Assert.Equal(owned, plan.GetProgress(InventoryItemViewState.CurrentInstanceShard)!.CurrentValue);
            }
        }

        Assert.Empty(Errors);
    }

    /// <summary>Presents lie apart from the player's own crates.</summary>
    [Fact]
    public void PresentsAreOpenedAllAtOnceOrOneByOne()
    {
        Enter();
        for (var present = 0; present < 3; present++)
        {
            Control("give present 1").Wait();
        }

        StepUntil(Sync(SyncLevel.Full));
        var inventory = Items.GetInventory(InventoryId.Alliance)!;
        var (presents, first) = (inventory.Items, inventory.Items[0].RefId);
        var (before, found) = (Owned(), 0L);
        Assert.Equal(3, presents.Count);
        Assert.True(inventory.TryGetItemByRefId(first, out _, errorOnMissing: false));
        Assert.Equal(1, Open(new Bundle { BundleId = presents[0].ID }));
        Assert.False(inventory.TryGetItemByRefId(first, out _, errorOnMissing: false));
        Assert.Equal(2, Items.GetInventory(InventoryId.Alliance)!.Items.Count);
        Assert.Equal(2, Open(new Bundle { BundleId = -1 }));
        Assert.Empty(Items.GetInventory(InventoryId.Alliance)!.Items);
        StepUntil(Sync(SyncLevel.Full));
        Assert.Equal(before + found, Owned());
        Assert.Empty(Errors);

        long Owned() => Service<ResourcesService>().TryGetResourceByID(2, out var owned) ? owned.Amount : 0;

        int Open(Bundle chest)
        {
            OpenedChestsContent opened = default;
            Do<OpenedChestsContent>(callbacks => Items.OpenInventoryAndGetContent(InventoryId.Alliance, chest, new CallbackContainer<OpenedChestsContent>(content =>
            {
                opened = content;
                callbacks.OnSuccess!(content);
            }, callbacks.OnError)));
            Assert.Contains(opened.itemList!, static item => item.RefId == 2);
            found += opened.itemList!.Where(static item => item is { ItemType: InventoryItemType.InventoryResource, RefId: 2 }).Sum(static item => item.Count);
            return opened.chestCount;
        }
    }

    [Fact]
    public void APackageTurnsIntoWhatItHolds()
    {
        Control("give resource 301 2").Wait();
        Enter();
        Step(frames: 3);
        Resources.TryGetResourceByID(301, out var packages);
        Resources.TryGetResourceByID(packages!.Spec.BatchParams.ResourceId, out var ironvar);
        var before = ironvar!.Amount;
        Do<int>(callbacks => Resources.UnpackResourceBatch(packages, 2, callbacks));
        Assert.Equal((0, before + 2000), (packages.Amount, ironvar.Amount));
        Assert.Empty(Errors);
    }

    private EntitySlot Place(long id) => Service<SlotService>().GetEntitySlotOfTypeById(id, SlotType.Consumable, EntityType.Player)!;

    private long HeldIn(long place) => Place(place).SlotItemId ?? 0;

    private void StartBoost(long boost, long place)
    {
        if (Place(place) == null)
        {
            Do<bool>(callbacks => Service<SlotService>().RequestAllEntitySlots(callbacks));
        }

        Do<bool>(callbacks => Service<ConsumableService>().RequestActivateConsumableInSlot(boost, place, callbacks));
    }

    private TimeSpan TimeOfUpgrade() => Service<StarbaseService>().GetModuleData(Operations)!.GetActionTimeCost(ActionType.Upgrade)!.TotalDuration;
}
