/*
 * Lays out a scrolling list as a grid, with as many columns as fit across the viewport. When
 * growth is enabled, FitItems first enlarges the template to use the window, then limits the
 * columns, centres the lines and may choose a layout around a large first item.
 * CountElementsPerLine, OffsetAcross and PlaceView read what it leaves in the template's size, the
 * paddings, _mostPerLine and _besideLead, so it has to run before views are counted and placed.
 * The revealer then moves each view to its position.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>A long list with as many items side by side as fit.</summary>
public class SmartScrollerGrid : SmartScrollerBase
{
    [Stored] DelayedListRevealer _revealer = new();
    [Stored] GridGrowth _growth = new();

    /// <summary>Short groups stand side by side, each below its own header.</summary>
    [Stored] bool _groupsShareLines;

    /// <summary>Tries out other numbers of columns.</summary>
    readonly ScrollerLines _trial = new();

    /// <summary>What the template says, before anything grew.</summary>
    (Vector2 Item, float Top, float AboveHeader)? _authored;

    /// <summary>Columns that no group fills would push the others to the edge.</summary>
    int _mostPerLine = int.MaxValue;

    /// <summary>How wide the items beside a large first one are; 0 while all are equal.</summary>
    float _besideLead;

    public int ElementsPerItem => _elementsPerLine;

    /// <summary>Views are reached by the index of what they show instead.</summary>
    public override int Count => 0;
    protected override bool RevealsLater => _revealer.IsEnabled;
    protected override bool GroupsShareLines => _groupsShareLines;

    /// <summary>
    /// One cell: the template plus the spacing after it. It is read anew each time, so column
    /// counts and positions follow when FitItems resizes the template.
    /// </summary>
    Vector2 ItemSize => _prefab.Size + new Vector2(_spacingHorizontal, _spacingVertical);

    /// <summary>Centres the columns.</summary>
    float OffsetAcross => _growth.IsFromStart ? IsVertical ? _paddingLeft : _paddingTop : IsVertical
        ? _paddingLeft + (_viewport.Size.X + _spacingHorizontal - ItemSize.X * _elementsPerLine) / 2
        : _paddingTop + (_viewport.Size.Y + _spacingVertical - ItemSize.Y * _elementsPerLine) / 2;

    /// <param name="variableRevealCount">How many of the first views fly in.</param>
    public void ClearAndGenerateContents(IDataContextProvider? provider, List<InventoryItem> contextList, int variableRevealCount)
    {
        _revealer.Init(variableRevealCount);
        ClearAndGenerateContents(provider, contextList);
    }

    /// <summary>Counts from the beginning of the grid, and jumps there whatever the duration says.</summary>
    public override bool TrySetNormalisedPosition(float position, float duration, Action? onScrollComplete)
    {
        if (_scrollView == null)
            return false;

        var place = FromStart(Math.Clamp(position, 0, 1));
        if (IsVertical)
            _scrollView.VerticalPosition = place;
        else
            _scrollView.HorizontalPosition = place;
        onScrollComplete?.Invoke();
        return true;
    }

    protected override bool TryScrollToShare(float share, float duration, Action? onScrollComplete) =>
        TrySetNormalisedPosition(share, duration, onScrollComplete);

    /// <summary>What fits into the window stands in its middle, unless it is to stand where the list begins.</summary>
    protected override void FitItems(int count, IList<SimpleTuple<int, object>> groups)
    {
        if (!_growth.IsEnabled)
            return;

        // Remembered on the first fit only. Later fits start from these values, because starting
        // from the grown paddings would add the spare room again at each refill.
        var (smallest, top, aboveHeader) = _authored ??= (_prefab.Size, _paddingTop, _headerPaddingTop);
        var (room, spacing) = (_viewport.Size - new Vector2(_paddingLeft + _paddingRight, top + _paddingBottom), new Vector2(_spacingHorizontal, _spacingVertical));
        var header = _headerPrefab != null ? _headerPrefab.Size.Y + _headerSpacingVertical : 0;
        var size = _growth.SizeFor(count, CellWith, smallest);
        _prefab.SetSize(size);
        foreach (var view in _views)
            view.Rect.SetSize(size);

        _mostPerLine = int.MaxValue;
        var fewest = Try(CountElementsPerLine()).Lines;
        _mostPerLine = Math.Max(1, groups.Count > 0 ? LargestGroup() : count);
        // Groups that share a line may need more columns than the largest group has, so the limit
        // rises until it costs no extra line.
        while (Try(_mostPerLine).Lines > fewest)
            _mostPerLine++;
        var (lines, headers) = Try(CountElementsPerLine());
        // The last line needs no spacing below it, so one is added back. With a room of 500, no
        // headers, spacing 10 and 2 lines of 110, 290 is left and 145 goes above. Content taller
        // than the room gets 0.
        var spare = _growth.IsFromStart ? 0 : MathF.Max(0, (room.Y - headers + spacing.Y - lines * ItemSize.Y) / 2);
        (_paddingTop, _headerPaddingTop) = (top + spare, aboveHeader + spare);
        _besideLead = groups.Count == 0 && lines == 2 ? _growth.WidthBesideLead(count, smallest.X, room.X, spacing.X) : 0;

        // A group ends where the next begins, the last one at count: starts 0, 3 and 8 among 10
        // items give 3, 5 and 2, so 5.
        int LargestGroup() => groups.Select((group, i) => (i + 1 < groups.Count ? groups[i + 1].First : count) - group.First).Max();

        Vector2 CellWith(int columns)
        {
            // A room of 600 by 400 without headers, in 3 columns and 2 lines with spacing 10,
            // gives cells of 190 by 190.
            var (lines, headers) = Try(columns);
            return (room - new Vector2(0, headers)) / new Vector2(columns, lines) - spacing;
        }

        (int Lines, float Headers) Try(int columns)
        {
            _trial.Arrange(count, columns, 0, header, groups, _groupsShareLines);
            return (_trial.Count, (float)_trial.Length);
        }
    }

    /// <summary>
    /// Rounds down: 640 across with cells of 110 gives 5. The limit must not fall below 1, or Clamp
    /// would throw.
    /// </summary>
    protected override int CountElementsPerLine() =>
        Math.Clamp((int)(IsVertical ? _viewport.Size.X / ItemSize.X : _viewport.Size.Y / ItemSize.Y), 1, _mostPerLine);

    /// <summary>A header as wide as the list stands above its own columns.</summary>
    protected override void FitHeader(RectTransform view, int header)
    {
        if (!IsVertical || view.AnchorMin.X == view.AnchorMax.X)
            return;

        var (first, end) = _lines.ColumnsOfHeader(header);
        var (width, room) = (ItemSize.X * (end - first) - _spacingHorizontal, _content.Size.X);
        // The size of a stretched view counts relative to its anchors. Columns 2 to 4 of 110 with
        // spacing 10 are 320 wide, so in content of 800 the delta is -480.
        view.SizeDelta = view.SizeDelta with { X = width - room };
        view.AnchoredPosition = view.AnchoredPosition with { X = OffsetAcross + ItemSize.X * first + (width - room) / 2 };
    }

    /// <summary>
    /// A position names the pivot, not the edge, so the pivot's share of the size is added.
    /// Horizontal lists count down from the top, where y is negative.
    /// </summary>
    protected override float PositionAcross(RectTransform view, int column, int line)
    {
        var size = view.Size;
        return IsVertical
            ? OffsetAcross + AlignmentOffset(line) + ItemSize.X * column + size.X * view.Pivot.X
            : -(OffsetAcross + ItemSize.Y * column + size.Y * (1 - view.Pivot.Y));
    }

    protected override void PlaceView(ScrollerView view, Vector2 position, int dataIndex) =>
        _revealer.TweenItem(_besideLead > 0 ? PlaceAroundLead(view.Rect, dataIndex) : position, view.Rect, dataIndex);

    /// <summary>
    /// The first item takes both lines at the left and the others stand beside it. With 6 items
    /// there are 3 columns for 5 others, so the second line holds 2 and moves in by half a column.
    /// </summary>
    Vector2 PlaceAroundLead(RectTransform view, int index)
    {
        var (others, columns, spacing) = (_data!.Count - 1, _data.Count / 2, new Vector2(_spacingHorizontal, _spacingVertical));
        var other = _prefab.Size with { X = _besideLead };
        var lead = new Vector2(MathF.Floor(other.X * _growth.Lead), other.Y * 2 + spacing.Y);
        var (size, place) = (lead, new Vector2((_viewport.Size.X - lead.X - columns * (other.X + spacing.X)) / 2, _paddingTop));
        if (index > 0)
        {
            var (line, column) = Math.DivRem(index - 1, columns);
            var free = line * (columns * 2 - others) / 2f;
            (size, place) = (other, place + new Vector2(lead.X + spacing.X, 0) + new Vector2(column + free, line) * (other + spacing));
        }

        view.SetSize(size);
        return new Vector2(place.X + size.X * view.Pivot.X, -(place.Y + size.Y * (1 - view.Pivot.Y)));
    }

    protected override SceneObject? SpawnView()
    {
        var view = _usePooling ? Pool.GetAsset(_poolMetaData.PoolId, _content, true) : Instantiate(_prefab.SceneObject, _content);
        if (view == null)
        {
            Debug.LogErrorFormat("Null from getting the asset with i:{0} (out of {1}) from the pool.", _views.Count, VisibleItemsCount * _elementsPerLine);
            return null;
        }

        var rect = (RectTransform)view.Transform;
        // Read before the anchors move, since a stretched view's size depends on them. With both
        // anchors in the top left corner, SizeDelta is the size itself and positions count from
        // that corner.
        var size = rect.Size;
        rect.AnchorMin = rect.AnchorMax = Vector2.UnitY;
        rect.SizeDelta = size;
        return view;
    }

    protected override void InitRevealer()
    {
        var handlers = VisibilityHandlers();
        _revealer.Start(this, handlers, 0, handlers.Count);
    }

    protected override void ResetRevealer()
    {
        if (_revealer.IsEnabled)
            _revealer.Reset(VisibilityHandlers());
    }

    protected override void RemoveElement(object context) => throw new NotImplementedException();

    /// <summary>Only the last line may be moved to the middle or to the right.</summary>
    float AlignmentOffset(int line)
    {
        if (_alignment == Alignment.Left || line < _lines.Count - 1)
            return 0;

        // With 5 columns of 110 and 3 items in the last line, 220 is free: the middle moves by
        // 110, the right by 220.
        var free = ItemSize.X * (_elementsPerLine - _lines.ElementsOf(line).Count);
        return _alignment == Alignment.Middle ? free / 2 : free;
    }
}
