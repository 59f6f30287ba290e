using System.Collections.Generic;
using System.Collections.ObjectModel;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// A list that a view can follow. It notes that items came or went; its owner tells the view when all changes are made.
/// Replacing an item isn't noted.
/// </summary>
public class ReactiveList<T> : Collection<T>, IReactiveObservable
{
    public static class DirtyFlagsConsts
    {
        public const int ItemsAdded = 2;
        public const int ItemsRemoved = 4;
        public const int Cleared = 8;
        public const int Everything = -1;
    }

    public ReactiveList() : base(new List<T>())
    {
    }

    public ReactiveList(int capacity) : base(new List<T>(capacity))
    {
    }

    public ReactiveList(IEnumerable<T> collection) : base(new List<T>(collection))
    {
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    /// <summary>Nobody hears of changes that are made here.</summary>
    public new List<T> Items => (List<T>)base.Items;

    public void AddRange(IEnumerable<T> collection)
    {
        Items.AddRange(collection);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ItemsAdded);
    }

    protected override void InsertItem(int index, T item)
    {
        base.InsertItem(index, item);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ItemsAdded);
    }

    protected override void RemoveItem(int index)
    {
        base.RemoveItem(index);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ItemsRemoved);
    }

    protected override void ClearItems()
    {
        base.ClearItems();
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Cleared);
    }
}
