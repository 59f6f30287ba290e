using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>
/// A scrolled list of any length with only as many views as fit into its window. What scrolls out at one end is bound anew at the
/// other. Items may stand in groups below headers, which are used again in the same way.
/// </summary>
public abstract partial class SmartScrollerBase : BaseListContainer, IDataContextProvider
{
    /// <summary>Lines that are bound beyond what fits, half of them before the first one seen.</summary>
    const int SpareLines = 4;
    const float _verticalScrollSensitivity = 1;
    const float _horizontalScrollSensitivity = -1.5f;

    public enum ScrollDirection
    {
        Horizontal, Vertical
    }

    public enum Alignment
    {
        Left, Middle, Right
    }

    public HubEvent OnContentUpdated;

    [Stored] protected ScrollDirection _scrollDirection = ScrollDirection.Vertical;
    [Stored] protected Alignment _alignment;
    [Stored] protected float _paddingLeft;
    [Stored] protected float _paddingRight;
    [Stored] protected float _paddingTop;
    [Stored] protected float _paddingBottom;
    [Stored] protected float _spacingHorizontal;
    [Stored] protected float _spacingVertical;
    [Stored(Optional = true)] protected RectTransform _prefab = null!;

    /// <summary>Groups show headers.</summary>
    [Stored] protected bool _supportsHeaders;
    [Stored(Optional = true)] protected RectTransform? _headerPrefab;
    [Stored] protected ScrollView _scrollView;
    [Stored] protected RectTransform _viewport;

    /// <summary>Held by the edge where the list begins, and laid out by nobody else.</summary>
    [Stored] protected RectTransform _content;

    /// <summary>Replaces the padding where a header opens the list.</summary>
    [Stored] protected float _headerPaddingLeft;
    [Stored] protected float _headerPaddingTop;
    [Stored] protected float _headerSpacingHorizontal;
    [Stored] protected float _headerSpacingVertical;
    [Stored] protected bool _destroyOnClear;

    /// <summary>The list keeps a copy of what it is given, from which items may be removed.</summary>
    [Stored] protected bool _allowContentRemoval;

    protected readonly ScrollerLines _lines = new();
    protected readonly List<ScrollerView> _views = [];
    protected readonly List<ScrollerView> _headers = [];
    protected IDataContextProvider? _provider;
    protected int _startingPositionIndex;
    float _startingPosition;
    bool _isPlaced;

    /// <summary>Elements side by side in a line.</summary>
    protected int _elementsPerLine = 1;

    List<SimpleTuple<int, object>> _headerData = [];
    RingWindow _window;
    RingWindow _headerWindow;
    Vector2 _viewportAtLastBuild;
    bool _sizeUpdateNecessary;
    float _headerSize;

    /// <summary>The scroll view's normalised position, after each scroll.</summary>
    public HubEvent<Vector2> OnValueChangedEvent;

    public float PaddingLeft { get => _paddingLeft; set => _paddingLeft = value; }
    public float PaddingRight { get => _paddingRight; set => _paddingRight = value; }
    public float PaddingTop { get => _paddingTop; set => _paddingTop = value; }
    public float PaddingBottom { get => _paddingBottom; set => _paddingBottom = value; }
    public override bool SupportsScrollPositionDriving => true;

    /// <summary>How many lines have views.</summary>
    public int VisibleItemsCount => _window.Size;

    protected bool IsVertical => _scrollDirection == ScrollDirection.Vertical;
    protected float Spacing => IsVertical ? _spacingVertical : _spacingHorizontal;

    /// <summary>The distance from one line to the next.</summary>
    protected float LineSize => Along(_prefab.Size) + Spacing;
    protected float ViewportSize => Along(_viewport.Size);
    protected float ContentSize => Along(_content.Size);

    /// <summary>How far the list has been scrolled on.</summary>
    protected float ContentPosition
    {
        get => IsVertical ? _content.AnchoredPosition.Y : -_content.AnchoredPosition.X;
        set => _content.AnchoredPosition = IsVertical
            ? _content.AnchoredPosition with { Y = value }
            : _content.AnchoredPosition with { X = -value };
    }

    bool HasHeaders => _supportsHeaders && _headerData.Count > 0;

    float LeadingPadding => HasHeaders && _headerData[0].First <= 0
        ? IsVertical ? _headerPaddingTop : _headerPaddingLeft
        : IsVertical ? _paddingTop : _paddingLeft;

    float TrailingPadding => IsVertical ? _paddingBottom : _paddingRight;

    protected override void OnStarted()
    {
        base.OnStarted();
        if (_usePooling)
            ScreenManager.AboutToDestroyCanvasEvent += ReturnViews;
        HideTemplate(_prefab);
        HideTemplate(_headerPrefab);
        StartPooling();
    }

    protected override void OnEnabled()
    {
        _scrollView.Sensitivity = IsVertical ? _verticalScrollSensitivity : _horizontalScrollSensitivity;
        Hear(_scrollView.Changed, OnValueChangedCallback);

        if (IsInitialized)
            InitRevealer();
        SubscribeToButtons();
    }

    protected override void OnDisabled()
    {
        if (IsInitialized)
            ResetRevealer();
    }

    /// <summary>The item to begin with. The content moves there at once, and once more when it is filled next.</summary>
    public void SetStartingPositionIndex(int newStartingIndex)
    {
        if (newStartingIndex < 0)
            return;

        (_startingPositionIndex, _isPlaced) = (newStartingIndex, true);
        SetContentPositionFromIndex();
    }

    /// <summary>The item in the middle of what can be seen; -1 without any.</summary>
    public int GetMiddleIndex() => _lines.Count == 0 || DataCount == 0 ? -1
        : _lines.ElementsOf(Math.Clamp(_lines.LineAt(ContentPosition - LeadingPadding + ViewportSize * Middle), 0, _lines.Count - 1)).First;

    public void SetContentPositionFromIndex() => ContentPosition = _startingPosition = DataCount > 0 ? GetPositionForIndex(_startingPositionIndex) : 0;

    public float GetViewPortWidth() => _viewport.Size.X;

    public float GetContentWidth() => _content.Size.X;

    /// <summary>The view that shows an item, if there is one just now.</summary>
    public bool TryGetInstanceForIndex(int dataIndex, [NotNullWhen(true)] ref IDataContextReceiver? instance)
    {
        var view = dataIndex >= 0 ? ViewOf(dataIndex) : null;
        instance = view?.Widget ?? view?.Receiver;
        return instance != null;
    }

    public override (Transform Row, object About)? RowOf(Transform part) =>
        _views.Find(view => view.DataIndex != ScrollerView.Unbound && part.IsChildOf(view.Rect)) is { Item: { } about } row ? (row.Rect, about) : null;

    /// <summary>Puts another item in the place of one.</summary>
    public void UpdateAndRebindDataAtIndex(int dataIndex, object obj)
    {
        if (_data == null || dataIndex < 0 || dataIndex >= _data.Count)
            return;

        _data[dataIndex] = obj;
        if (ViewOf(dataIndex) is not { Receiver: { } receiver } view)
            return;

        view.Item = obj;
        receiver.BindDataContext(receiver.DataProvider, obj);
        Refresh(view);
    }

    public bool IsInstanceInViewport(IDataContextReceiver? trackedReceiver) =>
        Alive.IsAlive(trackedReceiver) && trackedReceiver.Transform is RectTransform rect && IsRectInViewPort(rect);

    public bool IsRectInViewPort(RectTransform instanceRect)
    {
        var (area, view) = (instanceRect.ScreenRect, _viewport.ScreenRect);
        return area.Max.X >= view.Min.X && area.Min.X <= view.Max.X && area.Max.Y >= view.Min.Y && area.Min.Y <= view.Max.Y;
    }

    /// <summary>Has the next build measure everything anew.</summary>
    protected void RequestSizeUpdate() => _sizeUpdateNecessary = true;

    protected float Along(Vector2 v) => IsVertical ? v.Y : v.X;

    /// <summary>Works out how many elements share a line.</summary>
    protected virtual int CountElementsPerLine() => 1;

    /// <summary>Short groups stand side by side.</summary>
    protected virtual bool GroupsShareLines => false;

    /// <summary>Where an element lies across the direction of scrolling, as an anchored position.</summary>
    protected abstract float PositionAcross(RectTransform view, int column, int line);

    /// <summary>The last moment to move a header across the list.</summary>
    protected virtual void FitHeader(RectTransform view, int header)
    {
    }

    protected abstract SceneObject? SpawnView();

    protected virtual void PlaceView(ScrollerView view, Vector2 position, int dataIndex) => view.Rect.AnchoredPosition = position;

    /// <summary>Lets the bound views appear as the list wants it.</summary>
    protected abstract void InitRevealer();

    protected abstract void ResetRevealer();

    protected abstract bool RevealsLater { get; }

    /// <summary>The handlers of the bound views in the order of their items.</summary>
    protected List<IBaseVisibilityHandler> VisibilityHandlers()
    {
        var handlers = new List<IBaseVisibilityHandler>(_views.Count);
        for (var i = 0; i < _views.Count; i++)
            if (_views[(_window.First * _elementsPerLine + i) % _views.Count] is { Visibility: { } handler, DataIndex: not ScrollerView.Unbound })
                handlers.Add(handler);
        return handlers;
    }

    protected ScrollerView? ViewOf(int dataIndex) => _views.Find(view => view.DataIndex == dataIndex);

    static void HideTemplate(RectTransform? template)
    {
        if (template != null && !template.SceneObject.IsTemplate)
            template.SceneObject.SetActive(false);
    }

    void OnValueChangedCallback(Vector2 position)
    {
        if (_data == null || !IsInitialized)
            return;

        if (_viewport.Size != _viewportAtLastBuild)
            FollowViewport();
        MoveWindows();
        UpdateScrollButtons();
        OnValueChangedEvent.Raise(position);
        RunVisibilityCheck();
    }

    /// <summary>Binds what has come into the window, and nothing else.</summary>
    void MoveWindows()
    {
        var start = ContentPosition - LeadingPadding;
        var (from, to) = _window.MoveTo(_lines.LineAt(start) - SpareLines / 2, _lines.Count);
        if (to - from == _window.Size)
            KeepViews(from, Math.Min(to, _lines.Count));
        for (var line = from; line < to; line++)
            ReassignItem(_window.SlotOf(line), line);

        if (!HasHeaders)
            return;

        (from, to) = _headerWindow.MoveTo(_lines.HeaderAt(start), _headerData.Count);
        for (var header = from; header < to; header++)
            ReassignHeader(_headers[_headerWindow.SlotOf(header)], header);
    }

    /// <summary>Each thing that has a view gets it again, or the keyboard's focus and a press would pass to its neighbour.</summary>
    void KeepViews(int from, int to)
    {
        for (var line = from; line < to; line++)
        {
            var (first, count) = _lines.ElementsOf(line);
            for (var column = 0; column < count; column++)
            {
                var (at, own) = (_window.SlotOf(line) * _elementsPerLine + column, _views.FindIndex(view => view.Item != null && ReferenceEquals(view.Item, _data![first + column])));
                if (own >= 0 && at < _views.Count)
                    (_views[at], _views[own]) = (_views[own], _views[at]);
            }
        }
    }

    void ReassignItem(int slot, int line)
    {
        var (first, count) = line < _lines.Count ? _lines.ElementsOf(line) : default;
        for (var column = 0; column < _elementsPerLine; column++)
        {
            var index = slot * _elementsPerLine + column;
            if (index >= _views.Count)
                return;
            if (column < count && _data?[first + column] is { } item)
                Bind(_views[index], item, first + column, column, line);
            else
                Hide(_views[index]);
        }
    }

    void Bind(ScrollerView view, object item, int dataIndex, int column, int line)
    {
        view.SceneObject.SetActive(true);
        (view.Item, view.DataIndex) = (item, dataIndex);
        if (view.Selectable != null)
            view.Selectable.UpdateInstanceIdentifier(dataIndex);
        if (view.Receiver is { } receiver)
        {
            AboutToBind(receiver, dataIndex);
            OneByOne.Try(receiver, "while it was filled", receiver => receiver.BindDataContext(_provider, item));
            DidBind(receiver, dataIndex);
        }

        PlaceView(view, PositionOf(view.Rect, LeadingPadding + _lines.StartOf(line), PositionAcross(view.Rect, column, line)), dataIndex);
        if (!RevealsLater)
            view.Visibility?.Show();
        Refresh(view);
        TellWhetherVisible(view);
    }

    void ReassignHeader(ScrollerView view, int header)
    {
        view.SceneObject.SetActive(true);
        view.Widget?.BindDataContext(_provider, _headerData[header].Second);
        FitHeader(view.Rect, header);
        var across = IsVertical ? view.Rect.AnchoredPosition.X : view.Rect.AnchoredPosition.Y;
        view.Rect.AnchoredPosition = PositionOf(view.Rect, LeadingPadding + _lines.StartOfHeader(header), across);
        Refresh(view);
    }

    void Refresh(ScrollerView view)
    {
        if (m_canvasController != null)
            m_canvasController.RefreshAppearance(view.SceneObject);
    }

    static void Hide(ScrollerView view)
    {
        (view.Item, view.DataIndex) = (null, ScrollerView.Unbound);
        view.SceneObject.SetActive(false);
    }

    /// <summary>Puts the edge of a view at a distance from the content's, whatever its pivot is.</summary>
    Vector2 PositionOf(RectTransform view, double distance, float across)
    {
        var size = view.Size;
        return IsVertical
            ? new Vector2(across, (float)-(distance + size.Y * (1 - view.Pivot.Y)))
            : new Vector2((float)(distance + size.X * view.Pivot.X), across);
    }

    void RunVisibilityCheck()
    {
        foreach (var view in _views)
            TellWhetherVisible(view);
    }

    void TellWhetherVisible(ScrollerView view)
    {
        if (view.Checker is { RequiresVisibilityUpdate: true } checker && view.SceneObject.ActiveSelf)
            checker.HandleVisibilityChange(IsRectInViewPort(view.Rect));
    }
}
