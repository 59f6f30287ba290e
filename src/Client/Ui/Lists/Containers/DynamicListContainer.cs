using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>
/// Makes a view for each item from a template. It can let them appear one after the other and show only so many at a time; what
/// comes meanwhile waits.
/// </summary>
public class DynamicListContainer : BaseListContainer
{
    const int Append = -1;

    public enum Position
    {
        Top, Bottom
    }

    public HubEvent AllContentAdded;

    [Stored] SceneObject? m_template;

    /// <summary>Most views at once; below 1 there may be any number.</summary>
    [Stored] int m_maxQuantity;

    /// <summary>Seconds after a new view until the next ones come.</summary>
    [Stored] float m_spawnDelay;
    [Stored] bool _refreshOnSpawn;

    /// <summary>Keeps hidden views for the next items.</summary>
    [Stored] bool _reuseObjects;
    [Stored(Optional = true)] LoadErrorIndicator? _loadingIndicatorPrefab;
    [Stored] Position _loadingIndicatorPosition = Position.Bottom;

    readonly Queue<ContextQueueItem> m_contextQueue = new();
    LoadErrorIndicator? _loadingIndicatorInstance;
    Timer? m_delayTimer;
    int m_activeCount;
    bool m_busy;

    // How often the list was emptied. A row may do that while it is bound, or fill the list anew: its page hears at once of what is known already.
    int _clearings;

    public SceneObject? Template { get => m_template; set => m_template = value; }
    public int MaxQuantity { get => m_maxQuantity; set => m_maxQuantity = value; }
    public bool SpawnInProgress => m_busy || m_contextQueue.Count > 0;
    public float TemplateWidth => m_template == null ? 0 : ((RectTransform)m_template.Transform).Size.X;

    Timer DelayTimer => m_delayTimer ??= new Timer(m_spawnDelay);
    bool IsFull => m_maxQuantity >= 1 && m_activeCount >= m_maxQuantity;

    protected override void OnCreated()
    {
        base.OnCreated();
        IsReadyForInitialization = true;
    }

    protected override void OnStarted()
    {
        if (m_template != null && m_template.ActiveInHierarchy)
            m_template.SetActive(false);
        if (_loadingIndicatorPrefab != null && _loadingIndicatorInstance == null)
            _loadingIndicatorPrefab.SceneObject.SetActive(false);
    }

    protected override void OnUpdate()
    {
        DelayTimer.Update(Clock.Delta);
        m_busy = !DelayTimer.IsComplete || IsFull;
        if (m_busy || m_contextQueue.Count == 0)
            return;

        while (!IsFull && m_contextQueue.TryDequeue(out var item))
            Show(item);
        m_busy = IsFull;
        if (m_contextQueue.Count == 0)
            TellAllAdded();
        if (m_canvasController != null)
            m_canvasController.RefreshAppearance();
    }

    public override void ClearAndGenerateContents(IDataContextProvider? provider, IList? dataList)
    {
        if (dataList == null)
            return;

        var focus = FindFocus();
        ClearContents();
        var filling = _clearings;
        for (var i = 0; i < dataList.Count && filling == _clearings; i++)
            InsertContent(provider, dataList[i], null, _reuseObjects ? i : Append);
        for (var i = dataList.Count; _reuseObjects && filling == _clearings && i < Transform.Children.Count; i++)
            Transform.Children[i].SceneObject.SetActive(false);
        Focus(focus.Item, focus.Row, focus.Control);
        if (filling == _clearings && !SpawnInProgress)
            TellAllAdded();
    }

    public override void AddContents(IDataContextProvider? provider, IList dataList)
    {
        foreach (var item in dataList)
            AddContent(provider, item);
    }

    public override void AddContent(IDataContextProvider? provider, object? dataContext) => InsertContent(provider, dataContext, null, Append);

    public void AddContent(IDataContextProvider? provider, object? dataContext, SceneObject template) =>
        InsertContent(provider, dataContext, template, Append);

    public void InsertContent(IDataContextProvider? provider, object? dataContext, int index) => InsertContent(provider, dataContext, null, index);

    public override void ClearContents()
    {
        _clearings++;
        m_contextQueue.Clear();
        IsInitialized = false;
        foreach (var instance in m_instances)
            LetGo(instance);
        m_instances.Clear();
        m_activeCount = 0;

        // A list that was full has room again.
        m_busy = !DelayTimer.IsComplete;
    }

    /// <param name="context">The view, not what it shows.</param>
    public override void RemoveContent(object context)
    {
        if (context is not IDataContextReceiver receiver || !m_instances.Remove(receiver))
            return;

        LetGo(receiver);
        m_activeCount = Math.Max(m_activeCount - 1, 0);
    }

    public void RemoveContentAt(int index)
    {
        if (GetContentAt(index) is { } view)
            RemoveContent(view);
    }

    public IDataContextReceiver? GetContentAt(int index) => index >= 0 && index < m_instances.Count ? m_instances[index] : null;

    public void SetLoadingIndicator(bool enabled, LoadErrorState state)
    {
        if (_loadingIndicatorPrefab == null)
            return;

        if (_loadingIndicatorInstance == null)
            _loadingIndicatorInstance = _loadingIndicatorPrefab.Transform.Parent == Transform
                ? _loadingIndicatorPrefab
                : Instantiate(_loadingIndicatorPrefab, Transform);
        PlaceIndicator(_loadingIndicatorInstance);
        _loadingIndicatorInstance.SceneObject.SetActive(enabled);
        _loadingIndicatorInstance.SetState(state);
    }

    public override void ClearAndGenerateContents(IDataContextProvider? provider, IList? dataList, IList<SimpleTuple<int, object>>? groups) => throw NoGroups();

    public override void AddContents(IDataContextProvider? provider, IList dataList, IList<SimpleTuple<int, object>>? groups) => throw NoGroups();

    public override void AddContent(IDataContextProvider? provider, object? dataContext, int groupIndex) => throw NoGroups();

    public override void PrepareForInitialization()
    {
    }

    protected virtual SceneObject? TemplateFor(object? dataContext) => m_template;

    static NotImplementedException NoGroups() => new(
        "DynamicListContainer doesn't support grouping - will need implementing if we do need this (but suggest looking for a different pattern in that case)");

    /// <summary>Where somebody is who goes through the rows with the keyboard.</summary>
    (object? Item, int Row, int Control) FindFocus()
    {
        var selected = EventSystem.Current == null ? null : EventSystem.Current.Selected;
        if (selected == null || !selected.Transform.IsChildOf(Transform))
            return (null, -1, -1);

        var row = m_instances.FindIndex(view => Alive.IsAlive(view) && selected.Transform.IsChildOf(view.Transform));
        return row < 0 ? (null, -1, -1) : (m_instances[row].Context, row, ControlsOf(row).FindIndex(control => control.SceneObject == selected));
    }

    /// <summary>Goes on at the same thing, or at its place when it is gone.</summary>
    void Focus(object? item, int row, int control)
    {
        if (row < 0 || m_instances.Count == 0)
            return;

        var same = m_instances.FindIndex(view => Equals(view.Context, item));
        var controls = ControlsOf(same >= 0 ? same : Math.Min(row, m_instances.Count - 1));
        if (control >= 0 && control < controls.Count)
            controls[control].Select();
    }

    List<Selectable> ControlsOf(int row) => m_instances[row].SceneObject.GetComponentsInChildren<Selectable>();

    void InsertContent(IDataContextProvider? provider, object? dataContext, SceneObject? template, int index)
    {
        var item = new ContextQueueItem(provider, dataContext, template, index);
        if (m_busy || !IsActiveAndEnabled)
            m_contextQueue.Enqueue(item);
        else
            Show(item);
    }

    void Show(ContextQueueItem item)
    {
        var view = _reuseObjects ? FindHidden(item.Index) : null;
        if (view == null)
        {
            var template = item.Template != null ? item.Template : TemplateFor(item.Context);
            if (template == null)
            {
                Debug.LogErrorFormat((int)OrvexLogGroups.UI, "[UI] Dynamic list container: Missing template on {0}.", Name);
                return;
            }

            view = Instantiate(template, Transform);
        }

        if (item.Index != Append)
            view.Transform.SiblingIndex = item.Index + (_loadingIndicatorInstance != null && _loadingIndicatorPosition == Position.Top ? 1 : 0);
        if (view.GetComponent<IMutableObjectIdentifier>() is { } identifier)
            identifier.UpdateIdentifiers(identifier.CategoryIdentifier, m_instances.Count);
        view.SetActive(true);
        if (view.GetComponent<IDataContextReceiver>() is { } receiver && !Bind(receiver, item))
            return;

        m_activeCount++;
        if (_loadingIndicatorInstance != null)
            PlaceIndicator(_loadingIndicatorInstance);
        DelayTimer.Reset(0);
        DelayTimer.Start();
        m_busy = !DelayTimer.IsComplete || IsFull;
    }

    /// <returns>False when the list was emptied meanwhile.</returns>
    bool Bind(IDataContextReceiver receiver, ContextQueueItem item)
    {
        var (index, filling) = (item.Index == Append ? m_instances.Count : item.Index, _clearings);
        OneByOne.Try(receiver, "while it was filled", _ =>
        {
            AboutToBind(receiver, index);
            receiver.BindDataContext(item.Provider, item.Context);
            DidBind(receiver, index);
            if (_refreshOnSpawn)
                receiver.SceneObject.GetComponentsInChildren<IRefreshHandler>().ForEach(static handler => handler.RefreshAppearance());
        });
        if (filling == _clearings)
        {
            m_instances.Insert(Math.Min(index, m_instances.Count), receiver);
            return true;
        }

        if (!m_instances.Contains(receiver))
            LetGo(receiver);
        return false;
    }

    /// <summary>The last child is never taken by its index: a loading indicator may stand there.</summary>
    SceneObject? FindHidden(int index)
    {
        var children = Transform.Children;
        if (index != Append)
            return index >= 0 && index < children.Count - 1 ? children[index].SceneObject : null;

        foreach (var child in children)
            if (!child.SceneObject.ActiveSelf && (_loadingIndicatorInstance == null || child != _loadingIndicatorInstance.Transform))
                return child.SceneObject;
        return null;
    }

    void LetGo(IDataContextReceiver receiver)
    {
        if (!Alive.IsAlive(receiver))
            return;

        OneByOne.Try(receiver, "while it was emptied", static view => view.ReleaseDataContext());
        receiver.SceneObject.SetActive(false);
        if (!_reuseObjects)
            Destroy(receiver.SceneObject);
    }

    void PlaceIndicator(LoadErrorIndicator indicator) =>
        indicator.Transform.SiblingIndex = _loadingIndicatorPosition == Position.Top ? 0 : m_activeCount + 1;

    void TellAllAdded()
    {
        IsInitialized = true;
        AllContentAdded.Raise();
    }

    sealed record ContextQueueItem(IDataContextProvider? Provider, object? Context, SceneObject? Template, int Index);
}
