/*
 * Shows the entries of one list of a template as rows that can be added, changed and removed.
 * Subclasses say which entries belong to the list, which of them a row can show, and how to turn
 * one into a row and back. SetValue parts the entries into rows and _others, and AllEntries joins
 * them again. Rows come from a pool whose callbacks also keep _itemsList, so taking or releasing a
 * row is what changes the list. A row's id is its index in _itemsList.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>A list of a template that folds, with a row for each entry.</summary>
/// <typeparam name="TEntry">As the template's file has it.</typeparam>
public abstract class PlayerTemplateGroupObject<TItem, TEntry> : PlayerTemplateObject where TItem : PlayerTemplateGroupItem
{
    [Stored] string _headerLabelFormat = "({0})";
    [Stored] Label _headerLabel;
    [Stored] Button _foldButton;
    [Stored] Label _foldMark;
    [Stored] Button _addNewButton;

    /// <summary>Every row is a copy of it.</summary>
    [Stored] TItem _item;
    [Stored] SceneObject _rows;

    readonly List<TItem> _itemsList = [];
    ObjectPool<TItem> ItemsPool => field ??= new ObjectPool<TItem>(MakeItem, GetItemFromPool, ReturnItemToPool);

    /// <summary>What the rows can't show, as what patrons were taught, stays in the template as it is.</summary>
    TEntry[] _others = [];

    protected IReadOnlyList<TItem> Items => _itemsList;

    public override void Init()
    {
        // Passes whether the rows are shown now, so each click turns the state round.
        _foldButton.Clicked.Add(() => Fold(_rows.ActiveSelf));
        _addNewButton.Clicked.Add(AddNew);
        Clear();
    }

    public override void Refresh()
    {
        // _others stays until SetValue or Clear replaces it.
        KeepRows(0);
        SetPrefab();
    }

    public override void Clear()
    {
        _others = [];
        KeepRows(0);
        Fold(true);
        ShowCount();
    }

    public override void SetValue(PlayerTemplateModel model)
    {
        var entries = EntriesOf(model);
        _others = Array.FindAll(entries, entry => !IsListed(entry));
        var shown = Array.FindAll(entries, IsListed);
        // Lists can be filled only when they have their places.
        Fold(shown.Length == 0);
        KeepRows(shown.Length);
        // Get adds the row to _itemsList by way of GetItemFromPool, which is what ends this loop.
        while (_itemsList.Count < shown.Length)
            ItemsPool.Get();
        for (var i = 0; i < shown.Length; i++)
            Show(_itemsList[i], shown[i]);
        ShowCount();
    }

    /// <summary>Finds out what there is to choose from.</summary>
    protected abstract void SetPrefab();

    protected abstract void SetupItem(TItem item);
    protected abstract TEntry[] EntriesOf(PlayerTemplateModel model);
    protected abstract bool IsListed(TEntry entry);
    protected abstract void Show(TItem item, TEntry entry);
    protected abstract TEntry EntryOf(TItem item);

    /// <summary>
    /// Rows come first, so the order can change: with x not listed, A, x, B comes back as A, B, x.
    /// </summary>
    protected TEntry[] AllEntries() => [.. _itemsList.Select(EntryOf), .. _others];

    protected virtual void OnItemChanged(int id) => TellOfChange();

    TItem MakeItem()
    {
        var item = Instantiate(_item, _rows.Transform);
        item.SceneObject.SetActive(true);
        return item;
    }

    void GetItemFromPool(TItem item)
    {
        item.SceneObject.SetActive(true);
        // A reused row may stand anywhere among its siblings; at the end it matches its place in
        // _itemsList.
        item.Transform.SiblingIndex = _rows.Transform.Children.Count - 1;
        _itemsList.Add(item);
        // Comes before ResetData, which selects the first option and only then starts to listen to
        // the row's controls.
        SetupItem(item);
        item.ResetData(_itemsList.Count - 1, OnItemRemoved, OnItemChanged);
        OnItemChanged(_itemsList.Count - 1);
    }

    void ReturnItemToPool(TItem item)
    {
        _itemsList.Remove(item);
        item.ReleaseData();
        item.SceneObject.SetActive(false);
    }

    void AddNew()
    {
        Fold(false);
        ItemsPool.Get();
        ShowCount();
    }

    void OnItemRemoved(int id)
    {
        ItemsPool.Release(_itemsList[id]);
        // Later rows have moved up. When row 1 of 0, 1, 2 goes, the last still has id 2, and its
        // remove button would reach past the end of the list.
        for (var i = 0; i < _itemsList.Count; i++)
            _itemsList[i].SetId(i);
        TellOfChange();
        ShowCount();
    }

    void KeepRows(int count)
    {
        // Releasing from the end leaves the ids of the remaining rows right, so nothing needs
        // renumbering.
        while (_itemsList.Count > count)
            ItemsPool.Release(_itemsList[^1]);
    }

    void Fold(bool isFolded)
    {
        _rows.SetActive(!isFolded);
        _foldMark.Text = isFolded ? "+" : "-";
    }

    /// <summary>
    /// Counts the entries without a row too: 4 rows and 2 others show as 6.
    /// </summary>
    void ShowCount() => _headerLabel.Text = string.Format(CultureInfo.InvariantCulture, _headerLabelFormat, _itemsList.Count + _others.Length);
}
