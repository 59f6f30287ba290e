using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Fills the list, keeps its views, and follows the size of its window.</summary>
public abstract partial class SmartScrollerBase
{
    /// <summary>Fills the list once that is possible.</summary>
    Action? _heldWhilstInitializing;

    /// <summary>What was in sight when the screen was left, for whoever comes back. Empty at the top.</summary>
    List<(object? Item, float Beyond)> _left = [];

    public override void ClearAndGenerateContents(IDataContextProvider? provider, IList? contextList) =>
        ClearAndGenerateContents(provider, contextList, null);

    /// <summary>What comes before the list is ready is shown as soon as it is. As long as anything in sight is among the new contents, it stays where it is; other contents begin at their top.</summary>
    public override void ClearAndGenerateContents(IDataContextProvider? provider, IList? dataList, IList<SimpleTuple<int, object>>? groups) =>
        Fill(provider, dataList, groups, isSameList: false);

    /// <summary>For a list that makes its items anew each time, so that none is found again: it stays as far down as it is.</summary>
    public void Refill(IDataContextProvider? provider, IList? dataList) => Fill(provider, dataList, null, isSameList: true);

    void Fill(IDataContextProvider? provider, IList? dataList, IList<SimpleTuple<int, object>>? groups, bool isSameList)
    {
        // An answer may come when the page that asked has gone.
        if (IsDestroyed)
            return;

        IsInitialized = false;
        _heldWhilstInitializing = null;
        if (!IsReadyForInitialization)
        {
            _heldWhilstInitializing = FillAgain;
            OnListReadyForInitializationEvent += RetriggerClearAndGenerate;
            PrepareForInitialization();
            return;
        }

        if (_prefab == null)
        {
            Debug.LogError("SmartScroller was called but the prefab was not assigned.");
            return;
        }

        var isBack = DataCount == 0 && _left.Count > 0;
        var seen = (isBack ? _left : InSight()).Find(seen => dataList?.Contains(seen.Item) == true);
        Measure(dataList?.Count ?? 0, _supportsHeaders && groups != null ? groups : []);
        if (!HasPooledViews(FillAgain))
            return;

        var stays = seen.Item != null || isSameList && (isBack || DataCount > 0);
        // Whoever is switched off loses the keyboard's focus.
        if (stays)
            ReleaseViews();
        else
            ClearContents();
        _provider = provider;
        KeepData(dataList, groups);
        Arrange();
        SpawnElements();
        Place(seen, stays, isBack);
        BindAnew();
        InitRevealer();
        IsInitialized = true;
        OnContentUpdated.Raise();

        void FillAgain() => Fill(provider, dataList, groups, isSameList);
    }

    public override void ClearContents() => ClearContents(forceDestroy: false);

    public virtual void ClearContents(bool forceDestroy)
    {
        if (DataCount > 0 && ContentPosition > 0 && m_canvasController is { TargetState: VisibilityState.Hidden })
            _left = InSight();
        ResetRevealer();
        _scrollView.Velocity = Vector2.Zero;
        ReleaseViews();
        foreach (var view in _headers.Concat(_views))
            if (view.Rect != null)
                Hide(view);

        if (_destroyOnClear || forceDestroy)
        {
            _views.ForEach(DiscardView);
            _views.Clear();
        }

        m_instances.Clear();
        _provider = null;
        _data = null;
        _headerData.Clear();
        _window.Reset(_window.Size);
        _headerWindow.Reset(_headerWindow.Size);
        UpdateScrollButtons();
        IsInitialized = false;
    }

    /// <param name="context">What is shown, not its view.</param>
    public override void RemoveContent(object context)
    {
        if (_allowContentRemoval)
            RemoveElement(context);
        else
            Debug.LogError("Attempt to remove content when _allowContentRemoval is not set");
    }

    public override void AddContents(IDataContextProvider? provider, IList dataList) => throw new NotImplementedException();

    public override void AddContents(IDataContextProvider? provider, IList dataList, IList<SimpleTuple<int, object>>? groups) => throw new NotImplementedException();

    public override void AddContent(IDataContextProvider? provider, object? dataContext) => throw new NotImplementedException();

    public override void AddContent(IDataContextProvider? provider, object? dataContext, int groupIndex) => throw new NotImplementedException();

    public void CheckForSizeUpdateNecessity()
    {
        if (_sizeUpdateNecessary)
            UpdateSizeIfNecessary();
    }

    /// <summary>Measures the window and the template again, and makes the views that are missing.</summary>
    public void UpdateSizeIfNecessary()
    {
        if (IsInitialized)
            FollowViewport();
    }

    protected abstract void RemoveElement(object context);

    /// <summary>The last moment to give items another size.</summary>
    protected virtual void FitItems(int count, IList<SimpleTuple<int, object>> groups)
    {
    }

    protected virtual void ReleaseViews()
    {
        foreach (var view in _headers.Concat(_views))
            if (view.Rect != null)
                view.Release();
    }

    /// <summary>The views were bound to other items.</summary>
    protected virtual void ContextListRebinded()
    {
    }

    /// <summary>Takes an item out at once. What follows moves up, and an emptied group goes with its header.</summary>
    protected void RemoveAt(int index)
    {
        if (_data == null)
            return;

        _data.RemoveAt(index);
        var group = _headerData.Count - 1;
        for (; group >= 0 && _headerData[group].First > index; group--)
            _headerData[group] = new SimpleTuple<int, object>(_headerData[group].First - 1, _headerData[group].Second);
        if (group >= 0 && _headerData[group].First == (group + 1 < _headerData.Count ? _headerData[group + 1].First : _data.Count))
            _headerData.RemoveAt(group);
        Arrange();
        BindAnew();
    }

    /// <summary>What the player sees, and how far the list is scrolled beyond the beginning of each. The list that was handed over may hold other things by now.</summary>
    List<(object? Item, float Beyond)> InSight() =>
    [
        .. _views.Where(static view => view.DataIndex != ScrollerView.Unbound).OrderBy(static view => view.DataIndex)
            .Select(view => (view.Item, Beyond: ContentPosition - StartOf(view.DataIndex))).Where(seen => seen.Beyond < LineSize && seen.Beyond > -ViewportSize)
    ];

    /// <summary>Whoever is at the top stays there and sees what is new.</summary>
    void Place((object? Item, float Beyond) seen, bool isSameList, bool isBack)
    {
        // Not for whoever has scrolled on since.
        var isPlaced = _isPlaced && ContentPosition == _startingPosition;
        if (!isPlaced && !isSameList)
            _startingPositionIndex = 0;
        if (isPlaced || !isSameList)
            SetContentPositionFromIndex();
        else if (seen.Item != null && (isBack || ContentPosition > 0))
            _scrollView.Follow((IsVertical ? Vector2.UnitY : -Vector2.UnitX) * (StartOf(_data!.IndexOf(seen.Item)) + seen.Beyond - ContentPosition));
        // The first of several fills may still be without that item.
        _isPlaced = isPlaced && _startingPositionIndex >= DataCount;
        if (DataCount > 0)
            _left.Clear();
    }

    float StartOf(int element) => LeadingPadding + (float)_lines.StartOf(_lines.LineOf(element));

    void RetriggerClearAndGenerate()
    {
        OnListReadyForInitializationEvent -= RetriggerClearAndGenerate;
        _heldWhilstInitializing?.Invoke();
    }

    void KeepData(IList? dataList, IList<SimpleTuple<int, object>>? groups)
    {
        _data = new ArrayList(dataList ?? Array.Empty<object>());
        _headerData = _supportsHeaders && groups != null ? [.. groups] : [];
        if (HasHeaders && HeaderTemplate() == null)
        {
            Debug.LogError("Trying to calculate elements and prefabs required without a provider implementing ISmartScrollerPrefabProvider");
            _headerData.Clear();
        }
    }

    void Measure(int count, IList<SimpleTuple<int, object>> groups)
    {
        _viewportAtLastBuild = _viewport.Size;
        FitItems(count, groups);
        _elementsPerLine = CountElementsPerLine();
        var size = (int)MathF.Ceiling(ViewportSize / LineSize) + SpareLines;
        if (size != _window.Size)
            _window.Reset(size);
    }

    /// <summary>Says where everything lies, and how long the content is.</summary>
    void Arrange()
    {
        _headerSize = 0;
        var header = HasHeaders ? HeaderTemplate() : null;
        if (header != null)
            _headerSize = Along(header.Size) + (IsVertical ? _headerSpacingVertical : _headerSpacingHorizontal);
        _lines.Arrange(_data?.Count ?? 0, _elementsPerLine, LineSize, _headerSize, _headerData, GroupsShareLines);
        _headerWindow.Reset(Math.Min(_headerData.Count, _lines.MostHeadersWithin(ViewportSize)));
        SpawnHeaders(header);

        var length = (float)(LeadingPadding + _lines.Length + TrailingPadding - (_lines.Count > 0 ? Spacing : 0));
        _content.SetSize(IsVertical ? _content.Size with { Y = length } : _content.Size with { X = length });
    }

    void SpawnElements()
    {
        while (_views.Count < _window.Size * _elementsPerLine && SpawnView() is { } spawned)
        {
            var view = new ScrollerView(spawned);
            HoldAtStart(view.Rect);
            _views.Add(view);
        }
    }

    void SpawnHeaders(RectTransform? template)
    {
        while (template != null && _headers.Count < _headerWindow.Size)
        {
            var view = new ScrollerView(Instantiate(template.SceneObject, _content));
            HoldAtStart(view.Rect);
            _headers.Add(view);
        }

        for (var i = _headerWindow.Size; i < _headers.Count; i++)
            _headers[i].SceneObject.SetActive(false);
    }

    RectTransform? HeaderTemplate() => _headerPrefab != null ? _headerPrefab
        : (_provider as ISmartScrollerPrefabProvider)?.GetPrefabForHeader(0, _headerData[0].Second);

    /// <summary>Along the list, views are placed from the content's first edge; across it they keep their template's anchors.</summary>
    void HoldAtStart(RectTransform view)
    {
        var size = view.Size;
        (view.AnchorMin, view.AnchorMax) = IsVertical
            ? (view.AnchorMin with { Y = 1 }, view.AnchorMax with { Y = 1 })
            : (view.AnchorMin with { X = 0 }, view.AnchorMax with { X = 0 });
        view.SizeDelta = IsVertical ? view.SizeDelta with { Y = size.Y } : view.SizeDelta with { X = size.X };
    }

    /// <summary>Keeps what the player sees first in its place when the window or the template has another size. A list that was filled before its screen was laid out begins anew.</summary>
    void FollowViewport()
    {
        var isAtStart = ContentPosition == _startingPosition;
        var line = _lines.LineAt(ContentPosition - LeadingPadding);
        var beyond = ContentPosition - (float)_lines.StartOf(line);
        var element = _lines.Count > 0 ? _lines.ElementsOf(line).First : 0;
        Measure(_data?.Count ?? 0, _headerData);
        SpawnElements();
        Arrange();
        if (_lines.Count > 0)
            ContentPosition = (float)_lines.StartOf(_lines.LineOf(element)) + beyond;
        if (isAtStart)
            SetContentPositionFromIndex();
        BindAnew();
    }

    void BindAnew()
    {
        ContentPosition = Math.Min(ContentPosition, Math.Max(0, ContentSize - ViewportSize));
        for (var i = _window.Size * _elementsPerLine; i < _views.Count; i++)
            Hide(_views[i]);
        _window.Reset(_window.Size);
        MoveWindows();
        ContextListRebinded();
        UpdateScrollButtons();
    }
}
