using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>
/// Shows a list of contexts, each in a view of its own. Screens fill it without caring which kind it is, and hear of each view
/// just before and after it is bound.
/// </summary>
public abstract class BaseListContainer : Behaviour
{
    const string NotImplemented = "but the method has not been implemented on the base!";

    protected readonly List<IDataContextReceiver> m_instances = [];
    protected RectTransform m_container = null!;
    protected CanvasController? m_canvasController;
    protected IList? _data;

    bool _isInitialized;
    bool _isReadyForInitialization;

    public HubEvent OnListReadyForInitializationEvent;
    public HubEvent ListInitializedEvent;

    /// <summary>The view, and the index of what it will show.</summary>
    public HubEvent<IDataContextReceiver, int> OnAboutToBindAction;
    public HubEvent<IDataContextReceiver, int> OnDidBindAction;

    /// <summary>All who hear <see cref="OnAboutToBindAction"/>, to be put aside for a while or handed on.</summary>
    public HubEvent<IDataContextReceiver, int> AboutToBindAction { get => OnAboutToBindAction; set => OnAboutToBindAction = value; }

    /// <summary>Whether views can be made now.</summary>
    public virtual bool IsReadyForInitialization
    {
        get => _isReadyForInitialization;
        set => Set(ref _isReadyForInitialization, value, OnListReadyForInitializationEvent);
    }

    /// <summary>Whether everything that it was given last is shown.</summary>
    public virtual bool IsInitialized
    {
        get => _isInitialized;
        set => Set(ref _isInitialized, value, ListInitializedEvent);
    }

    /// <summary>Also what has no view, since it is out of sight.</summary>
    public bool HasContents => _data is { Count: > 0 } || Count > 0;

    public virtual int Count => Instances?.Count ?? 0;
    public virtual List<IDataContextReceiver> Instances => m_instances;
    public virtual bool SupportsScrollPositionDriving => false;
    protected CanvasController? canvasController => m_canvasController;

    protected override void OnCreated()
    {
        m_container = UiTransform!;
        m_canvasController = GetComponentInParent<CanvasController>();
    }

    protected override void OnStarted()
    {
        if (m_canvasController == null)
            m_canvasController = GetComponentInParent<CanvasController>();
    }

    public abstract void ClearContents();

    /// <summary>Shows these instead of what was there.</summary>
    public abstract void ClearAndGenerateContents(IDataContextProvider? provider, IList? dataList);

    /// <param name="groups">The index of each group's first item, and the context of its header.</param>
    public abstract void ClearAndGenerateContents(IDataContextProvider? provider, IList? dataList, IList<SimpleTuple<int, object>>? groups);

    public abstract void AddContents(IDataContextProvider? provider, IList dataList);
    public abstract void AddContents(IDataContextProvider? provider, IList dataList, IList<SimpleTuple<int, object>>? groups);
    public abstract void AddContent(IDataContextProvider? provider, object? dataContext);
    public abstract void AddContent(IDataContextProvider? provider, object? dataContext, int groupIndex);
    public abstract void RemoveContent(object context);
    public abstract void PrepareForInitialization();

    /// <summary>The view in which a part stands, and what it shows.</summary>
    public virtual (Transform Row, object About)? RowOf(Transform part) =>
        m_instances.Find(view => Alive.IsAlive(view) && part.IsChildOf(view.Transform)) is { Context: { } about } row ? (row.Transform, about) : null;

    public virtual bool TryGetIndex(object? o, ref int index)
    {
        index = o == null || _data == null ? -1 : _data.IndexOf(o);
        return index >= 0;
    }

    public virtual bool TrySetNormalisedPosition(float position, float duration, Action? onScrollComplete) =>
        Refuse($"TrySetNormalisedPosition to position {position}");

    /// <param name="context">What to bring into view.</param>
    /// <param name="scrollerOffset">Where in the visible part it ends up; 0.5 is the middle.</param>
    /// <param name="itemOffset">Which place of the item comes to lie there.</param>
    /// <param name="duration">Seconds; 0 jumps.</param>
    /// <param name="onScrollComplete">Also called when another scroll takes over.</param>
    public virtual bool TryScrollToElement(object context, float scrollerOffset, float itemOffset, float duration, Action? onScrollComplete) =>
        Refuse($"TryScrollToElement to position {scrollerOffset}");

    /// <inheritdoc cref="TryScrollToElement"/>
    public virtual bool TryScrollToIndex(int index, float scrollerOffset, float itemOffset, float duration, Action? onScrollComplete) =>
        Refuse($"TryScrollToElement to index {index} at position {scrollerOffset}");

    protected void AboutToBind(IDataContextReceiver receiver, int index) => OnAboutToBindAction.Raise(receiver, index);

    protected void DidBind(IDataContextReceiver receiver, int index) => OnDidBindAction.Raise(receiver, index);

    protected void TellInitialized() => ListInitializedEvent.Raise();

    protected void TellReadyForInitialization() => OnListReadyForInitializationEvent.Raise();

    static void Set(ref bool field, bool value, HubEvent onTrue)
    {
        if (field == value)
            return;

        field = value;
        if (value)
            onTrue.Raise();
    }

    bool Refuse(string what)
    {
        Debug.LogError($"{GetType()}::{what} on {Name} {NotImplemented}", (int)OrvexLogGroups.UI);
        return false;
    }
}
