/*
 * Button clicks are turned into calls to TryScrollToIndex, with a target and a duration worked out
 * from the item now at the leading edge. The scrolling code calls UpdateScrollButtons after it has
 * bound views anew, because whether a button shows depends on which items have views and where
 * those lie. Clearing the list updates the buttons too.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>Buttons that lead to the ends of the list, and hide while there is nowhere to go.</summary>
public abstract partial class SmartScrollerBase
{
    const float Middle = 0.5f;

    [Stored(Optional = true)] GenericButtonWidget? _scrollToFirstButton;
    [Stored(Optional = true)] GenericButtonWidget? _scrollToLastButton;
    [Stored] bool _hideScrollToFirstWhenFirstVisible;
    [Stored] bool _hideScrollToLastWhenLastVisible;

    /// <summary>Seconds, for the whole way or for each item of it.</summary>
    [Stored] float _scrollToFirstDuration;
    [Stored] float _scrollToLastDuration;
    [Stored] bool _scrollToFirstDurationPerItem;
    [Stored] bool _scrollToLastDurationPerItem;
    [Stored(Optional = true)] GenericButtonWidget? _scrollToFirstPartiallyButton;
    [Stored(Optional = true)] GenericButtonWidget? _scrollToLastPartiallyButton;

    /// <summary>How far the partial buttons go.</summary>
    [Stored] int _scrollToItemsCount;

    int DataCount => _data?.Count ?? 0;

    /// <summary>The first item of the line that is seen first.</summary>
    int CurrentIndex => _lines.Count > 0 ? _lines.ElementsOf(_lines.LineAt(ContentPosition - LeadingPadding)).First : 0;

    float ToFirstDuration => _scrollToFirstDuration * (_scrollToFirstDurationPerItem ? Math.Max(CurrentIndex, 1) : 1);
    /// <summary>
    /// With 0.1 seconds per item, 50 items and item 20 first in sight, the way takes 30 × 0.1 = 3
    /// seconds. The floor of 1 keeps the duration from falling to zero.
    /// </summary>
    float ToLastDuration => _scrollToLastDuration * (_scrollToLastDurationPerItem ? Math.Max(DataCount - CurrentIndex, 1) : 1);

    /// <summary>
    /// Without the count test, a list with no lines yet would keep the index as its starting
    /// position and report success.
    /// </summary>
    public bool TryScrollToFirstElement(float duration) => DataCount > 0 && TryScrollToIndex(0, Middle, Middle, duration, null);

    public bool TryScrollToLastElement(float duration) => DataCount > 0 && TryScrollToIndex(DataCount - 1, Middle, Middle, duration, null);

    void SubscribeToButtons()
    {
        Subscribe(_scrollToFirstButton, ScrollToFirst);
        Subscribe(_scrollToLastButton, ScrollToLast);
        Subscribe(_scrollToFirstPartiallyButton, ScrollTowardsFirst);
        Subscribe(_scrollToLastPartiallyButton, ScrollTowardsLast);

        void Subscribe(GenericButtonWidget? button, Action click)
        {
            if (button != null)
                Hear(button.SemaphoreButtonListener.onClick, click);
        }
    }

    void ScrollToFirst() => TryScrollToFirstElement(ToFirstDuration);

    void ScrollToLast() => TryScrollToLastElement(ToLastDuration);

    void ScrollTowardsFirst() => ScrollBy(-_scrollToItemsCount, ToFirstDuration);

    void ScrollTowardsLast() => ScrollBy(_scrollToItemsCount, ToLastDuration);

    void ScrollBy(int items, float duration)
    {
        // Math.Clamp throws when its upper bound is below the lower, as it would be at -1 for an
        // empty list. From item 3 of 50, a step of -10 ends at 0.
        if (DataCount > 0)
            TryScrollToIndex(Math.Clamp(CurrentIndex + items, 0, DataCount - 1), Middle, Middle, duration, null);
    }

    void UpdateScrollButtons()
    {
        if (_hideScrollToFirstWhenFirstVisible)
        {
            ShowUnlessInView(_scrollToFirstButton, 0);
            ShowUnlessInView(_scrollToFirstPartiallyButton, 0);
        }

        if (_hideScrollToLastWhenLastVisible)
        {
            ShowUnlessInView(_scrollToLastButton, DataCount - 1);
            ShowUnlessInView(_scrollToLastPartiallyButton, DataCount - 1);
        }
    }

    void ShowUnlessInView(GenericButtonWidget? button, int index)
    {
        // A bound view may be a spare line out of sight, so having a view is not enough and its
        // rectangle is tested too. An empty list hides the button before index -1 is looked up.
        if (button != null)
            button.SceneObject.SetActive(DataCount > 0 && !(ViewOf(index) is { } view && IsRectInViewPort(view.Rect)));
    }
}
