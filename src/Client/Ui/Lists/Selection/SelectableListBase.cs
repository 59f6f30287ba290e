/*
 * Adds selection to a list, while _listContainer makes and scrolls the views. This class keeps the
 * data and the provider and forwards container calls. Filling it updates the data and the
 * selection first and only then the container, since views ask whether they are selected while
 * they are bound. Clicks arrive through RequestSelect, pass through SelectElement to the
 * subclass's SelectElementInternal, and leave through TellSelection as the event that views listen
 * to.
 */
using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>A list whose items the player can pick. Another container makes the views.</summary>
public abstract class SelectableListBase : BaseListContainer, ICarouselSelectHandler, IDataContextProvider
{
    [Stored] protected BaseListContainer _listContainer;

    /// <summary>Views get the provider of the items, not this list.</summary>
    [Stored] bool _propagateProvider;

    IDataContextProvider? _provider;

    public HubEvent<int, object?> ElementActionTriggeredEvent;

    public HubEvent<int, object?> SelectedElementChangedEvent;

    /// <summary>
    /// The interface asks for an ordinary event, so subscriptions through it are passed to the
    /// field above, and both kinds of listeners hear the same.
    /// </summary>
    event Action<int, object?> ICarouselSelectHandler.SelectedElementChangedEvent
    {
        add => SelectedElementChangedEvent += value;
        remove => SelectedElementChangedEvent -= value;
    }

    /// <summary>The very list that the screen handed over.</summary>
    public IList? Data { get => _data; set => _data = value; }

    public override bool IsReadyForInitialization => _listContainer.IsReadyForInitialization;
    public override bool IsInitialized => _listContainer.IsInitialized;
    public override int Count => _listContainer.Count;
    public override List<IDataContextReceiver> Instances => _listContainer.Instances;
    public override bool SupportsScrollPositionDriving => _listContainer.SupportsScrollPositionDriving;

    protected int DataCount => _data?.Count ?? 0;

    /// <summary>
    /// When this list is the provider, a view finds its select handler at once; otherwise it has to
    /// look among its parents.
    /// </summary>
    IDataContextProvider? ProviderOfViews => _propagateProvider ? _provider : this;

    protected override void OnCreated()
    {
        base.OnCreated();

        _listContainer.ListInitializedEvent += TellInitialized;
        _listContainer.OnListReadyForInitializationEvent += TellReadyForInitialization;
    }

    protected override void OnDestroyed()
    {
        _listContainer.ListInitializedEvent -= TellInitialized;
        _listContainer.OnListReadyForInitializationEvent -= TellReadyForInitialization;
    }

    public override (Transform Row, object About)? RowOf(Transform part) => _listContainer.RowOf(part);

    public override void ClearAndGenerateContents(IDataContextProvider? provider, IList? dataList)
    {
        (_provider, _data) = (provider, dataList);
        // Has to come before the views are made: they ask IsIndexSelected when bound, and the
        // items may have other indices now.
        FindSelection();
        _listContainer.ClearAndGenerateContents(ProviderOfViews, dataList);
    }

    public override void ClearAndGenerateContents(IDataContextProvider? provider, IList? dataList, IList<SimpleTuple<int, object>>? groups)
    {
        (_provider, _data) = (provider, dataList);
        FindSelection();
        _listContainer.ClearAndGenerateContents(ProviderOfViews, dataList, groups);
    }

    public override void AddContents(IDataContextProvider? provider, IList dataList)
    {
        // Comes first so that the new indices are valid when the views are bound. The selection
        // needs no search, because items are added at the end and the old ones keep their indices.
        Append(provider, dataList);
        _listContainer.AddContents(ProviderOfViews, dataList);
    }

    public override void AddContents(IDataContextProvider? provider, IList dataList, IList<SimpleTuple<int, object>>? groups)
    {
        Append(provider, dataList);
        _listContainer.AddContents(ProviderOfViews, dataList, groups);
    }

    public override void AddContent(IDataContextProvider? provider, object? dataContext)
    {
        Append(provider, new[] { dataContext });
        _listContainer.AddContent(ProviderOfViews, dataContext);
    }

    public override void AddContent(IDataContextProvider? provider, object? dataContext, int groupIndex)
    {
        Append(provider, new[] { dataContext });
        _listContainer.AddContent(ProviderOfViews, dataContext, groupIndex);
    }

    public override void ClearContents()
    {
        // Only the reference is dropped: the screen's list keeps its items, and the selection
        // stays, so that FindSelection can look for it in the next data.
        _data = null;
        _listContainer.ClearContents();
    }

    public override void RemoveContent(object context) => _listContainer.RemoveContent(context);

    public override void PrepareForInitialization() => _listContainer.PrepareForInitialization();

    /// <summary>
    /// The container is asked only if it supports this; otherwise the result is false and the
    /// callback is not called.
    /// </summary>
    public override bool TrySetNormalisedPosition(float position, float duration, Action? onScrollComplete) =>
        SupportsScrollPositionDriving && _listContainer.TrySetNormalisedPosition(position, duration, onScrollComplete);

    public override bool TryScrollToElement(object context, float scrollerOffset, float itemOffset, float duration, Action? onScrollComplete) =>
        SupportsScrollPositionDriving && _listContainer.TryScrollToElement(context, scrollerOffset, itemOffset, duration, onScrollComplete);

    public override bool TryScrollToIndex(int index, float scrollerOffset, float itemOffset, float duration, Action? onScrollComplete) =>
        SupportsScrollPositionDriving && _listContainer.TryScrollToIndex(index, scrollerOffset, itemOffset, duration, onScrollComplete);

    /// <summary>A view without a number is found by what it shows.</summary>
    public virtual void RequestSelect(Component element, bool simulated)
    {
        var index = -1;
        // A view whose item is not found is ignored, and the selection stays as it was.
        if (element is IDataContextReceiver receiver && TryGetIndex(receiver.Context, ref index))
            SelectElement(index);
    }

    public virtual void RequestSelect(int index, bool simulated) => SelectElement(index);

    public virtual void ElementAction(int index)
    {
        if (IsInData(index))
            ElementActionTriggeredEvent.Raise(index, ItemAt(index));
    }

    public abstract void ResetSelection();

    /// <summary>True when the request was carried out. An index outside the list stands for none.</summary>
    public abstract bool SelectElement(int index);

    /// <summary>Selects an item, and tells of it also when it is selected already.</summary>
    public virtual bool SelectElement(object? option)
    {
        // Starts at -1, which stands for none, because the result of the search is not checked.
        var index = -1;
        TryGetIndex(option, ref index);
        return SelectElementInternal(index);
    }

    public abstract bool IsIndexSelected(int index);

    /// <summary>
    /// Gets an index inside the data, or -1 for none. Implementations store the choice and report
    /// it with TellSelection, for -1 too.
    /// </summary>
    protected abstract bool SelectElementInternal(int optionIndex);

    /// <summary>What was selected may stand elsewhere in a list that was filled again.</summary>
    protected abstract void FindSelection();

    protected bool IsInData(int index) => index >= 0 && index < DataCount;

    /// <summary>Null for an index outside the list.</summary>
    protected object? ItemAt(int index) => _data != null && IsInData(index) ? _data[index] : null;

    protected void TellSelection(int index, object? item) => SelectedElementChangedEvent.Raise(index, item);

    void Append(IDataContextProvider? provider, IList items)
    {
        _provider = provider;
        // Items go into the very list that the screen handed over; a new one is made only when
        // there is none. That list must accept Add, which an array refuses, and must not be the
        // one being added.
        _data ??= new List<object>();
        foreach (var item in items)
            _data.Add(item);
    }
}
