/*
 * Holds the selection of a group and of an item within it, for any kind of thing. A derived class
 * supplies the specs and says how to read group, id and name from one. UpdateInventoryItems
 * filters the specs by the selected group into _items, and the name and id members read from
 * there, so it has to run after the group changes.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Inventories;

/// <summary>What all kinds of things have in common.</summary>
public abstract class InventoryItemCategoryCheats<TGroup, TSpec> : IInventoryItemCategoryCheats
    where TGroup : notnull
{
    readonly List<TSpec> _items = [];

    protected InventoryItemCategoryCheats(IEnumerable<TGroup> groups, int firstGroup)
    {
        // Copies the groups into a list of its own, which a derived class may extend later; the
        // tracker is given that same list.
        Groups = groups.ToList();
        SubCategoryIndexTracker = new SelectedListIndexTracker(Groups, firstGroup);
        InventoryItemIndexTracker = new SelectedListIndexTracker(_items, 0);
    }

    public int Id => (int)Type;
    public abstract InventoryItemType Type { get; }
    /// <summary>
    /// Expects a valid index, so a class whose groups may be empty has to override it.
    /// </summary>
    public virtual string SubCategoryName => $"{Groups[SubCategoryIndexTracker.Index]}";
    public string InventoryItemName => InventoryItemIndexTracker.IsValid ? NameOf(_items[InventoryItemIndexTracker.Index]) : NoItems;
    public SelectedListIndexTracker SubCategoryIndexTracker { get; }
    public SelectedListIndexTracker InventoryItemIndexTracker { get; }

    protected List<TGroup> Groups { get; }
    protected virtual string NoItems => "No Items!";
    protected abstract IEnumerable<TSpec> Specs { get; }

    public virtual void UpdateInventorySubCategories() => UpdateInventoryItems();

    public void UpdateInventoryItems()
    {
        // Without a valid group the list stays empty.
        _items.Clear();
        if (SubCategoryIndexTracker.IsValid)
            _items.AddRange(Specs.Where(spec => GroupOf(spec).Equals(Groups[SubCategoryIndexTracker.Index])));
    }

    public bool TryGetSelectedInventoryItemId(out long id)
    {
        // Gives -1 along with false when nothing is selected.
        id = InventoryItemIndexTracker.IsValid ? IdOf(_items[InventoryItemIndexTracker.Index]) : -1;
        return InventoryItemIndexTracker.IsValid;
    }

    /// <summary>
    /// Returns the ids of the selected group only, as of the last update.
    /// </summary>
    public long[] GetAllInventoryItems() => _items.Select(IdOf).ToArray();

    protected abstract TGroup GroupOf(TSpec spec);
    protected abstract long IdOf(TSpec spec);
    protected abstract string NameOf(TSpec spec);
}
