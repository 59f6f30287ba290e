using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Tools;
using Vantro.Client.UI;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Slots;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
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

    /// <summary>Whoever adds a thing to the tables learns here what it lacks.</summary>
    [Fact]
    public void EverythingHasAPictureANameAndAPurpose()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        var texts = InventoryItemLocaleSettings.SharedSettings;
        var pictures = Hub.AssetBundles.AssetLookup.GetAssetIndexEntries<InventoryItemDefinition>()!.Select(static picture => picture.StringKey).ToHashSet();
        var officers = Hub.AssetBundles.AssetLookup.GetAssetIndexEntries<CharacterGachaCardDefinition>()!.Select(static card => card.LongKey).ToHashSet();
        var lacking = ThingGallery.All(OrvexApp.Service<SpecService>()).SelectMany(item =>
        {
            var name = texts.GetTooltipNameContext(item, true, null, true);
            var purpose = texts.GetTooltipDescriptionContext(item, false, false);
            var art = item.Cosmetic != null ? (int)item.Cosmetic.Type : item.IdRefs?.ArtId ?? 0;
            return new[]
            {
                IsWritten(name) ? null
                    : "name", IsWritten(purpose) ? null
                    : "purpose", pictures.Contains($"{item.ItemType.ToIdLookup()}/item_{art}") || item.Officer != null && officers.Contains(art) ? null : "picture"
            }.Where(static what => what != null).Select(what => $"{item.ItemType} {item.IdRefs?.LocaId}: {what}");

            bool IsWritten(LocaleTextContext? text)
            {
                if (text != null)
                    text.IdentifierParameters = [item.IdRefs?.LocaId ?? 0];
                return text != null && LocaleUtilities.HasTranslation(text);
            }
        });
        Assert.Equal("", string.Join('\n', lacking));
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
