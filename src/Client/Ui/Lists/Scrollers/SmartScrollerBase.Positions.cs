using System;

namespace Vantro.Client.UI;

/// <summary>Scrolls to items, whatever headers and lines lie before them.</summary>
public abstract partial class SmartScrollerBase
{
    public override bool TryScrollToIndex(int index, float scrollerOffset, float itemOffset, float duration, Action? onScrollComplete)
    {
        // What a new screen shows comes a moment later, and begins there.
        if (_lines.Count == 0)
        {
            SetStartingPositionIndex(index);
            onScrollComplete?.Invoke();
            return true;
        }

        var hidden = ContentSize - ViewportSize;
        var position = PositionFor(index, scrollerOffset, itemOffset);
        return TryScrollToShare(hidden > 0 ? position / hidden : 0, duration, onScrollComplete);
    }

    /// <param name="share">0 is the beginning, 1 the end.</param>
    protected abstract bool TryScrollToShare(float share, float duration, Action? onScrollComplete);

    /// <summary>How far the list is scrolled when an item lies in the middle, or as near to it as the ends allow.</summary>
    protected float GetPositionForIndex(int index) =>
        Math.Clamp(PositionFor(index, Middle, Middle), 0, Math.Max(0, ContentSize - ViewportSize));

    /// <summary>The scroll view counts from below and from the left.</summary>
    protected float FromStart(float share) => IsVertical ? 1 - share : share;

    float PositionFor(int index, float scrollerOffset, float itemOffset)
    {
        if (_lines.Count == 0)
            return 0;

        var start = LeadingPadding + _lines.StartOf(_lines.LineOf(Math.Clamp(index, 0, DataCount - 1)));
        return (float)(start + Along(_prefab.Size) * itemOffset - ViewportSize * scrollerOffset);
    }
}
