#nullable disable
using System;
using System.Collections.Generic;
using System.Numerics;
using Vantro.OrvexServer.Models;
using Vantro.Engine;

namespace Vantro.Client.UI;

/// <summary>A long list with as many items side by side as fit. Each group begins a new line.</summary>
public class SmartScrollerGrid : SmartScrollerBase
{
    [Stored] DelayedListRevealer _revealer = new();

    public int ElementsPerItem => _elementsPerLine;

    /// <summary>Views are reached by the index of what they show instead.</summary>
    public override int Count => 0;
    protected override bool RevealsLater => _revealer.IsEnabled;

    Vector2 ItemSize => _prefab.Size + new Vector2(_spacingHorizontal, _spacingVertical);

    /// <summary>Centres the columns.</summary>
    float OffsetAcross => IsVertical
        ? _paddingLeft + (_viewport.Size.X + _spacingHorizontal - ItemSize.X * _elementsPerLine) / 2
        : _paddingTop + (_viewport.Size.Y + _spacingVertical - ItemSize.Y * _elementsPerLine) / 2;

    /// <param name="variableRevealCount">How many of the first views fly in.</param>
    public void ClearAndGenerateContents(IDataContextProvider provider, List<InventoryItem> contextList, int variableRevealCount)
    {
        _revealer.Init(variableRevealCount);
        ClearAndGenerateContents(provider, contextList);
    }

    /// <summary>Counts from the beginning of the grid, and jumps there whatever the duration says.</summary>
    public override bool TrySetNormalisedPosition(float position, float duration, Action onScrollComplete)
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

    protected override bool TryScrollToShare(float share, float duration, Action onScrollComplete) =>
        TrySetNormalisedPosition(share, duration, onScrollComplete);

    protected override int CountElementsPerLine() =>
        Math.Max(1, (int)(IsVertical ? _viewport.Size.X / ItemSize.X : _viewport.Size.Y / ItemSize.Y));

    protected override float PositionAcross(RectTransform view, int column, int line)
    {
        var size = view.Size;
        return IsVertical
            ? OffsetAcross + AlignmentOffset(line) + ItemSize.X * column + size.X * view.Pivot.X
            : -(OffsetAcross + ItemSize.Y * column + size.Y * (1 - view.Pivot.Y));
    }

    protected override void PlaceView(ScrollerView view, Vector2 position, int dataIndex) => _revealer.TweenItem(position, view.Rect, dataIndex);

    protected override SceneObject SpawnView()
    {
        var view = _usePooling ? Pool.GetAsset(_poolMetaData.PoolId, _content, true) : Instantiate(_prefab.SceneObject, _content);
        if (view == null)
        {
            Debug.LogErrorFormat("Null from getting the asset with i:{0} (out of {1}) from the pool.", _views.Count, VisibleItemsCount * _elementsPerLine);
            return null;
        }

        var rect = (RectTransform)view.Transform;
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

        var free = ItemSize.X * (_elementsPerLine - _lines.ElementsOf(line).Count);
        return _alignment == Alignment.Middle ? free / 2 : free;
    }
}
