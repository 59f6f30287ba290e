/*
 * Lists the consumables by their category number. Unlike a fixed enum, the categories are found in
 * the specs: the list of groups starts empty and UpdateInventorySubCategories fills it.
 * SubCategoryName triggers that itself when no valid group is selected.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Inventories;

/// <summary>Boosts, by the places that take them.</summary>
public sealed class ConsumableInventoryItemCheats() : InventoryItemCategoryCheats<long, ConsumableSpec>([], 0)
{
    public override InventoryItemType Type => InventoryItemType.InventoryConsumable;

    public override string SubCategoryName
    {
        get
        {
            if (!SubCategoryIndexTracker.IsValid)
                UpdateInventorySubCategories();
            // Still invalid after the update means that there is no group to name.
            if (!SubCategoryIndexTracker.IsValid)
                return "Categories not initialized!";

            var category = Groups[SubCategoryIndexTracker.Index];
            var name = ConsumableManager.Instance.TryGetConsumableCategoryConfig(category, out var config)
                ? LocaleUtilities.Localize(new LocaleTextContext("inventory_group_header_caps_{0}", "consumables")
                {
                    OverrideBaseIdentifier = true,
                    IdentifierParameters = [config.LocaId]
                }, false, false)
                : "";
            // A category without a config or a text is shown by number, such as "Category 7".
            return string.IsNullOrEmpty(name) ? $"Category {category}" : name;
        }
    }

    protected override string NoItems => "No Inventory Items";
    protected override IEnumerable<ConsumableSpec> Specs => SpecManager.Instance.GetConsumableSpecs() ?? [];

    public override void UpdateInventorySubCategories()
    {
        // Adds only categories not yet listed, at the end, so known groups keep their index.
        // ToList finishes the query, which reads Groups, before Groups grows.
        Groups.AddRange(Specs.Select(GroupOf).Distinct().Except(Groups).ToList());
        UpdateInventoryItems();
    }

    protected override long GroupOf(ConsumableSpec spec) => spec.Category;
    protected override long IdOf(ConsumableSpec spec) => spec.Id;
    protected override string NameOf(ConsumableSpec spec) => spec.Name;
}
