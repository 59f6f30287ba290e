using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Content;

/// <summary>What an offer brings: what is sure, and what may be in it.</summary>
public partial class Bundle
{
    const long TessaricChipResourceID = 1048097146;

    IReadOnlyList<BundleElement>? _allContents;

    /// <summary>What everybody gets who buys it.</summary>
    public List<InventoryItem> StaticItems { get; set; } = [];

    /// <summary>The missions among the static ones.</summary>
    public List<InventoryItem> Missions { get; set; } = [];

    public List<InventoryItem> GiftItems { get; set; } = [];

    /// <summary>What the offer boasts of. Most of it is also in another list.</summary>
    public List<InventoryItem> ShowcaseItems { get; set; } = [];

    /// <summary>How many of these come depends on the player's loyalty.</summary>
    public List<InventoryItem> MultipliedItems { get; set; } = [];

    /// <summary>Lists of which one thing each is drawn.</summary>
    public List<List<InventoryItem>> DynamicItems { get; set; } = [];

    public int DynamicItemCount => DynamicItems.Sum(static items => items.Count);
    public bool IsThereDynamicContent => Content?.Dynamic.Count > 0;
    public bool HasTessaricChips => StaticItems.Exists(static item => item.ResourceSpec?.Id == TessaricChipResourceID);

    /// <summary>All of it, what it boasts of first. Each thing says from which list it is.</summary>
    public IReadOnlyList<BundleElement> AllContents => _allContents ??= CollectContents();

    public static void ConvertElementToItemList(InventoryService? inventoryService, IEnumerable<ContentItem>? elements, List<InventoryItem> targetList)
    {
        foreach (var element in elements ?? [])
        {
            if (inventoryService?.GenerateInventoryModel(element) is not { } model)
                continue;
            model.IsRewardOrShopItem = true;
            targetList.Add(model);
        }
    }

    /// <summary>True when the offer has one of the missions in it.</summary>
    public bool HasAnyOfMissionsInBundle(List<IMission> missions) => StaticItems.Exists(item => missions.Exists(mission => mission.Id == item.ID));

    /// <summary>Joins the offer with what it is made of and what it costs.</summary>
    public void PopulateClientData(InventoryService? inventoryService, ResourcesService? resourcesService)
    {
        GiftItems = Models(Content?.Gifts);
        StaticItems = Models(Content?.Static);
        ShowcaseItems = Models(Content?.Showcase);
        MultipliedItems = Models(Content?.Multiplied);
        DynamicItems = (Content?.Dynamic ?? []).Select(Models).ToList();
        Missions = StaticItems.FindAll(static item => item.ItemType == InventoryItemType.InventoryMissionAccess);
        _allContents = null;
        PopulateCosts(resourcesService);
        CurrencyType = BundleTypeString;

        List<InventoryItem> Models(ContentItemList? list)
        {
            var models = new List<InventoryItem>();
            ConvertElementToItemList(inventoryService, list?.Items, models);
            return models;
        }
    }

    List<BundleElement> CollectContents()
    {
        var all = ShowcaseItems.ConvertAll(static item => new BundleElement(item, BundleElementType.Showcase));
        var others = new List<BundleElement>();
        Add(BundleElementType.Static, StaticItems);
        DynamicItems.ForEach(items => Add(BundleElementType.Dynamic, items));
        Add(BundleElementType.Gifts, GiftItems);
        Add(BundleElementType.Multiplied, MultipliedItems);
        all.AddRange(others);
        return all;

        void Add(BundleElementType type, List<InventoryItem> items) => others.AddRange(BundleElement.ClassifyAndGetTheDifference(type, items, all));
    }
}
