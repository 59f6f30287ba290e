using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Gives each record of a set a label on the map's canvas, from a pool.</summary>
public class UIEntitySystem : RuntimeSystem
{
    [Stored][RuntimePropertyRead] IVisibleLocationDataSet _dataTotalSet = null!;
    [Stored(Optional = true)][RuntimePropertyRead][RuntimePropertyOptional] IVisibleLocationDataSet? _dataUpdatedSet;
    [Stored] Widget _widgetPrefab = null!;
    [Stored][RuntimePropertyWrite][RuntimePropertyOptional] WidgetRuntimeSet _widgetTotalSet = null!;
    [Stored] CanvasVariable _canvas = null!;

    /// <summary>How many are made in advance.</summary>
    [Stored] int _prePoolCount = -1;

    readonly Dictionary<long, Widget> _widgetCache = new();
    readonly List<INavigationPoolingState> _navigationPools = new();
    ObjectPool<Widget> _widgetPool = null!;

    public override int Priority => 2;

    public override void Initialize() => _widgetPool = WidgetPools.Create(_widgetPrefab, _canvas, _prePoolCount);

    public override void Update()
    {
        foreach (var record in _dataTotalSet.AddedItems)
            Add(record);
        foreach (var record in _dataTotalSet.RemovedItems)
            Remove(record);

        if (_dataUpdatedSet == null)
            return;

        foreach (var record in _dataUpdatedSet.Span)
            if (_widgetCache.TryGetValue(record.ID, out var widget))
                Bind(widget, record);
    }

    public override void LateUpdate()
    {
        // The map goes on while the player is at home, its canvas doesn't.
        _widgetPool.ForgetEnded();
        _widgetTotalSet.ClearTracked();
    }

    public override void Destroy()
    {
        foreach (var widget in _widgetCache.Values)
        {
            if (widget == null)
                continue;

            widget.ReleaseDataContext();
            _widgetPool.Release(widget);
        }

        _widgetTotalSet.Clear();
        _widgetCache.Clear();
        _widgetPool?.Destroy();
    }

    /// <summary>Null when the record has no label.</summary>
    public Widget? GetWidget(long id) => _widgetCache.GetValueOrDefault(id);

    /// <inheritdoc cref="GetWidget(long)"/>
    public Widget? GetWidget(IVisibleLocationData data) => GetWidget(data.ID);

    /// <summary>A new record of what has a label already goes to that one.</summary>
    void Add(IVisibleLocationData record)
    {
        if (_widgetCache.TryGetValue(record.ID, out var known))
        {
            Bind(known, record);
            return;
        }

        var widget = _widgetPool.Get();
        TellPoolingState(widget, true);
        Bind(widget, record);
        _widgetCache[record.ID] = widget;
        _widgetTotalSet.Add(widget);
    }

    void Remove(IVisibleLocationData record)
    {
        if (_dataTotalSet.Has(record.ID) || !_widgetCache.Remove(record.ID, out var widget))
            return;

        widget.ReleaseDataContext();
        _widgetPool.Release(widget);
        TellPoolingState(widget, false);
        _widgetTotalSet.Remove(widget);
    }

    static void Bind(Widget widget, IVisibleLocationData record)
    {
        widget.BindDataContext(null, record);
        widget.RefreshAppearance();
    }

    void TellPoolingState(Widget widget, bool isActive)
    {
        widget.SceneObject.GetComponents(_navigationPools);
        foreach (var component in _navigationPools)
            OneByOne.Try(component, "in its pool", component => component.PoolingStateChanged(isActive));
        _navigationPools.Clear();
    }
}
