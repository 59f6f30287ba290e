/*
 * Adds timed scrolling, a delayed reveal and removal with a hiding animation to the scroller base.
 * A scroll is a SimpleTweener routine that sets the normalised position; one callback is kept for
 * it and told when it ends or another timed scroll replaces it. A removal first hides the item's
 * view and takes the item out on the hide event, or sooner if the view is bound again or another
 * removal comes. Only one removal waits at a time, held in _contextToRemove, _hidingView and
 * _bindingsWhenHidden.
 */
using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>A long list in one column or one row.</summary>
public class SmartScroller : SmartScrollerBase, ISmartScrollerPrefabProvider
{
    /// <summary>Where the items lie across the list.</summary>
    [Stored] float _itemPos = 75;
    [Stored] DelayedListRevealer _revealer = new();

    Routine? _scrollRoutine;
    Action? _onScrollComplete;
    /// <summary>
    /// Not null exactly while a removal waits for its view to hide.
    /// </summary>
    object? _contextToRemove;
    ScrollerView? _hidingView;
    /// <summary>
    /// The view's Bindings when it began to hide; any other count later means that it was given
    /// something else to show.
    /// </summary>
    int _bindingsWhenHidden;

    public float SpacingHorizontal
    {
        get => _spacingHorizontal;
        set
        {
            _spacingHorizontal = value;
            RequestSizeUpdate();
        }
    }

    bool ISmartScrollerPrefabProvider.UsesHeaders => _supportsHeaders && _headerPrefab != null;
    bool ISmartScrollerPrefabProvider.HasMultipleHeaderPrefabs => false;
    protected override bool RevealsLater => _revealer.IsEnabled;

    RectTransform? ISmartScrollerPrefabProvider.GetPrefabForHeader(int index, object? data) => _headerPrefab;

    protected override void OnLateUpdate()
    {
        // The view may be needed for another item before it has hidden.
        if (_contextToRemove != null && _hidingView?.Bindings != _bindingsWhenHidden)
            FinishRemoval();
    }

    /// <summary>Draws the view of an item anew, if it has one.</summary>
    public void RefreshItemWithContextIndex(int ContextIndex) => ViewOf(ContextIndex)?.Widget?.RefreshAppearance();

    /// <inheritdoc/>
    public override bool TryScrollToElement(object context, float scrollerOffset, float itemOffset, float duration, Action? onScrollComplete)
    {
        var index = -1;
        if (TryGetIndex(context, ref index))
            return TryScrollToIndex(index, scrollerOffset, itemOffset, duration, onScrollComplete);

        Debug.LogError("SmartScrollerHorizontal::TryScrollToElement – Cannot find passed context.", (int)OrvexLogGroups.UI);
        return false;
    }

    public override bool TrySetNormalisedPosition(float position, float duration, Action? onScrollComplete)
    {
        // Without a scroll view nothing moves and the callback is not called.
        if (_scrollView == null)
            return false;

        position = Math.Clamp(position, 0, 1);
        // Jumps without a routine, so DoTween only gets durations above 0.
        if (duration <= 0)
        {
            SetNormalisedPosition(position);
            onScrollComplete?.Invoke();
            return true;
        }

        StopRoutine(_scrollRoutine);
        // The scroll that was just stopped will not reach its own end, so its callback is told
        // here, before the field is overwritten.
        TellScrollComplete();
        _onScrollComplete = onScrollComplete;
        // Momentum left from a drag would otherwise move the list along with the tween.
        _scrollView.Velocity = Vector2.Zero;
        _scrollRoutine = StartRoutine(SimpleTweener.DoTween(
            SimpleTweener.TweenType.EaseOutCubic, duration, Along(_scrollView.NormalizedPosition), position, SetNormalisedPosition, () =>
            {
                // The last step may have come to rest a little before the end.
                SetNormalisedPosition(position);
                TellScrollComplete();
            }));
        return true;
    }

    protected override bool TryScrollToShare(float share, float duration, Action? onScrollComplete) =>
        TrySetNormalisedPosition(FromStart(share), duration, onScrollComplete);

    /// <summary>
    /// There is only one column or row, so neither column nor line plays a part.
    /// </summary>
    protected override float PositionAcross(RectTransform view, int column, int line) => _itemPos;

    protected override SceneObject SpawnView() => Instantiate(_prefab.SceneObject, _content);

    /// <summary>
    /// The revealer's Init is not called here, so no view counts as variable: they show one
    /// _delayBetweenItems apart, the third 0.5 seconds after the first at a delay of 0.25.
    /// </summary>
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

    protected override void ReleaseViews()
    {
        // Must come first: releasing a view raises its Bindings, which OnLateUpdate would take for
        // reuse and so finish the removal. The waiting item is not removed.
        ForgetRemoval();
        base.ReleaseViews();
    }

    protected override void ContextListRebinded()
    {
        // Rebuilt from the views that are bound now, so spare views and those without a widget are
        // left out.
        m_instances.Clear();
        foreach (var view in _views)
            if (view.DataIndex != ScrollerView.Unbound && view.Widget != null)
                m_instances.Add(view.Widget);
    }

    /// <summary>A view that can hide does so first. What has none just now stays, as long as the list's views can hide.</summary>
    protected override void RemoveElement(object context)
    {
        // If a second removal comes while one waits, this is skipped: the first is finished at
        // once, and the second item goes without hiding.
        if (_contextToRemove == null && _views.Exists(static view => view.Visibility != null))
        {
            RemoveAfterHiding(context);
            return;
        }

        FinishRemoval();
        var index = -1;
        if (TryGetIndex(context, ref index))
            RemoveNow(index);
    }

    void RemoveAfterHiding(object context)
    {
        // Goes by reference, so an equal but different object does not match. The test for Unbound
        // has to come first, as -1 is no index into the data.
        var shown = _views.Find(view => view.DataIndex != ScrollerView.Unbound && ReferenceEquals(_data?[view.DataIndex], context));
        if (shown?.Visibility is IVisibilityHandler handler)
        {
            (_contextToRemove, _hidingView, _bindingsWhenHidden) = (context, shown, shown.Bindings);
            // The fields and the subscription are in place before Hide, so a view that hides at
            // once still completes the removal.
            handler.DidHideEvent += RemoveHidden;
            shown.Visibility.Hide();
        }
        else if (shown != null)
        {
            RemoveNow(shown.DataIndex);
        }
    }

    void RemoveHidden(IVisibilityHandler handler, object? context) => FinishRemoval();

    void FinishRemoval()
    {
        var context = _contextToRemove;
        // Clears the state before the list changes, so that neither the event nor OnLateUpdate
        // finishes the same removal twice. The index is looked up only now, as the item may have
        // moved while its view was hiding.
        ForgetRemoval();
        var index = -1;
        if (TryGetIndex(context, ref index))
            RemoveNow(index);
    }

    void ForgetRemoval()
    {
        if (_contextToRemove == null)
            return;

        _contextToRemove = null;
        // Unsubscribes because the view is used again: a later hide must not end some other
        // removal.
        if (_hidingView?.Visibility is IVisibilityHandler handler)
            handler.DidHideEvent -= RemoveHidden;
    }

    void RemoveNow(int index)
    {
        RemoveAt(index);
        // The view that hid shows the next item now.
        VisibilityHandlers().ForEach(static handler => handler.Show(instant: true));
    }

    void SetNormalisedPosition(float position)
    {
        if (IsVertical)
            _scrollView.VerticalPosition = position;
        else
            _scrollView.HorizontalPosition = position;
    }

    void TellScrollComplete()
    {
        // Emptied before the call, so that a callback which starts another scroll keeps the new
        // callback, and none is told twice.
        var callback = _onScrollComplete;
        _onScrollComplete = null;
        callback?.Invoke();
    }
}
