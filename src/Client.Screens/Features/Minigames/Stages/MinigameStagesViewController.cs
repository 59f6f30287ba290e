using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Minigames;

/// <summary>All stages in a row, and the chosen one from close by. It opens with the one that is to be played next.</summary>
public class MinigameStagesViewController : ViewController<MinigameStagesContext>
{
    /// <summary>The middle of the list.</summary>
    const float Middle = 0.5f;

    static readonly int LoadingStatus = NameHash.Of("LoadingStatus");

    [Stored] MinigameStageWidgetBase _detail;
    [Stored] SelectableList _stages;
    [Stored] SmartScrollerBase _scroller;
    [Stored] Animator _animator;

    readonly List<MinigameStageWidgetContext> _tiles = [];
    Routine? _scrolling;

    protected override void AboutToShow()
    {
        Hear(ref _stages.SelectedElementChangedEvent, OnSelectedElement);
        Refresh();
    }

    protected override void AboutToHide()
    {
        _stages.ClearContents();
        StopRoutine(_scrolling);
    }

    protected override void OnDidBindCanvasContext() => m_context.DirtyFlagsObservable.Subscribe(OnContextChanged);
    protected override void OnAboutToReleaseCanvasContext() => m_context.DirtyFlagsObservable.Unsubscribe(OnContextChanged);

    void OnContextChanged(int flags)
    {
        if ((flags & MinigameStagesContext.DirtyFlagsConsts.DATA_READY) != 0 && m_canvasController.Visible)
            Refresh();
    }

    void Refresh()
    {
        if (m_context == null)
            return;
        _animator.SetBoolSafe(LoadingStatus, m_context.IsPreparingData);
        _tiles.Clear();
        if (!m_context.IsContextValid())
            return;

        _tiles.AddRange(m_context.Stages.Select(stage => new MinigameStageWidgetContext(m_context.Minigame!, stage)));
        if (_stages.Data != null)
        {
            // Whoever has picked one since may be about to play it.
            _scroller.Refill(_stages, _tiles);
            OnSelectedElement(_stages.SelectedIndex, null);
            return;
        }

        _stages.ClearAndGenerateContents(this, _tiles);
        // Whoever fights for another star goes on there; the first victory leads to the next stage.
        var picked = m_context.Stages.FindIndex(stage => PickOf(stage) == m_context.Picked);
        var next = m_context.Stages.FindLastIndex(static stage => stage.IsUnlockedAndNotCompleted());
        var chosen = picked >= 0 ? picked : next >= 0 ? next : _tiles.Count - 1;
        _stages.SelectElement(chosen);
        StopRoutine(_scrolling);
        _scrolling = StartRoutine(ScrollTo(chosen));
    }

    static (long Event, bool IsOpen) PickOf(IMinigameStage stage) => (stage.EventId, stage.IsUnlockedAndNotCompleted());

    /// <summary>The list has its size from the next frame on.</summary>
    IEnumerator ScrollTo(int index)
    {
        yield return null;
        _scrolling = null;
        _scroller.TryScrollToIndex(index, Middle, Middle, 0, null);
    }

    void OnSelectedElement(int index, object? item)
    {
        if (index < 0 || index >= _tiles.Count)
            return;
        m_context.Picked = PickOf(_tiles[index].Stage);
        _detail.BindDataContext(this, new MinigameStageWidgetContext(_tiles[index].Minigame, _tiles[index].Stage));
        _detail.RefreshAppearance();
    }
}
