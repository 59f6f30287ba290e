/*
 * Keeps a row of list indexes as marks and scrolls the given scroller to the one before or after
 * the current mark. The scroller has to be set and the marks registered before a step has any
 * effect. Steps follow the order of registration, and Reset empties the row for another list.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.CarouselPosition;

/// <summary>Steps a long list from mark to mark. All who use one asset share its state.</summary>
public class JumpToPositionScriptableObject : SettingsAsset
{
    const float Middle = 0.5f;

    [Stored] float _scrollerOffset;
    [Stored] float _duration;
    [Stored] float _itemOffest;

    SmartScroller? _smartScroller;
    List<int> _registeredIndexes = [];
    int currentIndex;
    int nextIndexIndex;

    public SmartScroller? SmartScroller { set => _smartScroller = value; }

    public void RegisterIndex(int index)
    {
        _registeredIndexes.Add(index);
        // Each registration makes the first mark the current one again.
        currentIndex = _registeredIndexes[0];
    }

    public void Reset() => _registeredIndexes.Clear();

    /// <summary>Leads towards the first mark.</summary>
    public void IncrementIndex() => IndexScroller(false);

    /// <summary>Leads towards the last mark.</summary>
    public void DecrementIndex() => IndexScroller(true);

    /// <summary>
    /// With marks 0, 12 and 30 and the current one at 12, true leads to 30 and false to 0.
    /// </summary>
    public void IndexScroller(bool Increment)
    {
        var position = _registeredIndexes.IndexOf(currentIndex);
        if (position < 0 || _smartScroller == null)
            return;

        if (Increment)
            nextIndexIndex = Math.Min(position + 1, _registeredIndexes.Count - 1);
        else if (nextIndexIndex > 0)
            nextIndexIndex = Math.Max(position - 1, 0);

        currentIndex = _registeredIndexes[Math.Max(nextIndexIndex, 0)];
        // The first mark is jumped to at once and centred; the others use the asset's offsets and
        // duration.
        if (nextIndexIndex <= 0)
            _smartScroller.TryScrollToIndex(currentIndex, Middle, Middle, 0, null);
        else
            _smartScroller.TryScrollToIndex(currentIndex, _scrollerOffset, _itemOffest, _duration, null);
    }
}
