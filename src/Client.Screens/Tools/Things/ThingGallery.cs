/*
 * Fills a selectable list with sample inventory items built from the spec tables and opens the
 * detail view for the one that is selected. OnStarted gets the items from All and then listens for
 * selections; OnDestroyed stops listening. All needs only a SpecService, so it can be called
 * without a gallery.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>One of everything that the tables know, as players see it. A click tells all about it.</summary>
public sealed class ThingGallery : Behaviour
{
    [Stored] SelectableList _things;

    protected override void OnStarted()
    {
        _things.ClearAndGenerateContents(null, All(OrvexApp.Service<SpecService>()).ToList());
        _things.SelectedElementChangedEvent += Open;
    }

    protected override void OnDestroyed()
    {
        _things.SelectedElementChangedEvent -= Open;
    }

    /// <summary>
    /// The place in the list is not needed, as the element itself comes along; null or anything but
    /// an InventoryItem opens nothing.
    /// </summary>
    static void Open(int index, object? thing)
    {
        if (thing is InventoryItem item)
            UIManager.Instance.ShowItemDetailView(item);
    }

    public static IEnumerable<InventoryItem> All(SpecService specs)
    {
        // Read once and used twice below: for the hulls themselves and for the components they are
        // built from.
        var plans = specs.GetBlueprintSpecs(BlueprintOutputType.BlueprintOutputHull);
        // The order here is the order in the list. Resource, consumable, worker and cosmetic
        // tables may be null and then add nothing. Components that share an ArtId appear once, as
        // the first one found. Cosmetics are cut to four for each pair of type and slot, so six of
        // one pair give the first four.
        return
        [
            .. (specs.GetResourceSpecs()?.Keys ?? []).Select(specs.GetResourceSpec).OfType<ResourceSpec>().OrderBy(static spec => spec.SortingIndex)
                .Select(static spec => new InventoryItem(new ResourceData(spec, 20), true)),
            .. new[] { 1, 2 }.Select(static id => new InventoryItem { Type = InventoryItemType.InventoryStack, Count = 2, IsOwned = true,
                ChestParams = new ChestInventoryItemParams { IdRefs = new IdRefs { ArtId = id, LocaId = id } } }),
            .. plans.Select(static plan => new InventoryItem(plan, plan.Hull, 3, true)),
            .. plans.SelectMany(static plan => plan.BaseComponents ?? []).OfType<ComponentSpec>().DistinctBy(static part => part.IdRefs.ArtId)
                .Select(static part => new InventoryItem(part, 1, false, true)),
            .. (specs.GetConsumableSpecs() ?? []).Select(static spec => new InventoryItem(spec, 2, true)),
            .. (specs.GetWorkers() ?? []).Select(static spec => new InventoryItem(spec, true)),
            .. specs.GetOfficerSpecs(false).Select(static spec => new InventoryItem(new Officer(spec, 1, 1, default), true) { Type = InventoryItemType.InventoryOfficerShard, Count = 5 }),
            .. (specs.GetCosmetics() ?? []).GroupBy(static look => (look.Type, look.Slot)).SelectMany(static looks => looks.Take(4)).Select(static look => new InventoryItem(look, true)),
            new InventoryItem(0, InventoryItemType.InventoryConnectionUnlock) { Count = 1 },
        ];
    }
}
