using System.Collections.Generic;
using System.Runtime.CompilerServices;

namespace Vantro.Client.Core.Systems;

/// <summary>
/// Fades labels in, and over from one level of detail to the next. At most one fade begins in a frame, so that a change of zoom spreads over
/// several.
/// </summary>
public class NavigationWidgetSystem : RuntimeSystem, INavigationZoom
{
    /// <summary>How many labels fade at the same time.</summary>
    [Stored] int _maxTweens = 10;
    [Stored] float _tweenTime = 0.33f;
    [Stored][RuntimePropertyRead] WidgetRuntimeSet _set = null!;

    readonly Stack<CanvasGroupAlphaTween> _tweenPool = new();
    readonly Dictionary<CanvasGroup, CanvasGroupAlphaTween> _inProgress = new();
    readonly List<CanvasGroupAlphaTween> _inProgressIter = new();

    /// <summary>Labels go with the map, while the system stays: what it knows of them must not hold them.</summary>
    readonly ConditionalWeakTable<Widget, Parts> _groupCache = new();
    ZoomLevels _zoomLevel;

    public override void Initialize()
    {
        _set.Clear();
        _tweenPool.Clear();
        _inProgress.Clear();
        _inProgressIter.Clear();
        _groupCache.Clear();
        for (var i = 0; i < _maxTweens; i++)
            _tweenPool.Push(new CanvasGroupAlphaTween());
        NavigationZoom.AddZoomListener(this);
    }

    public override void Update()
    {
        // A label that went back to its pool must not come back by itself.
        foreach (var widget in _set.RemovedItems)
            if (widget != null && PartsOf(widget).Group is var group && group != null && _inProgress.TryGetValue(group, out var tween))
            {
                RemoveTween(tween);
                group.Alpha = 0;
            }

        if (StartFade())
            Advance();
    }

    public override void Destroy()
    {
        ClearAll();
        _groupCache.Clear();
        NavigationZoom.RemoveZoomListener(this);
    }

    public void OnZoomChanged(ZoomLevels level) => _zoomLevel = level;

    public void RemoveTween(CanvasGroupAlphaTween tween)
    {
        foreach (var (group, running) in _inProgress)
            if (running == tween)
            {
                _inProgress.Remove(group);
                break;
            }

        _inProgressIter.Remove(tween);
        tween.Reset();
        _tweenPool.Push(tween);
    }

    /// <summary>Ends all fades where they are.</summary>
    public void ClearAll()
    {
        _inProgress.Clear();
        foreach (var tween in _inProgressIter)
        {
            tween.Reset();
            _tweenPool.Push(tween);
        }

        _inProgressIter.Clear();
    }

    /// <returns>False when a label changed without a fade, which is enough for this frame.</returns>
    bool StartFade()
    {
        foreach (var widget in _set.Span)
        {
            if (_tweenPool.Count == 0)
                return true;
            if (widget == null)
                continue;

            var (group, lod) = PartsOf(widget);
            if (group != null && group.Alpha == 0 && !_inProgress.ContainsKey(group))
            {
                Begin(Take(group), widget, CanvasGroupAlphaTweenState.Activation, 0, 1, _tweenTime);
                return true;
            }

            if (lod == null || lod.CurrentLevel == lod.TargetLevel)
                continue;

            if (group == null)
            {
                lod.ForceUpdate();
                return false;
            }

            if (!lod.NeedTransition())
            {
                lod.ForceUpdate();
                continue;
            }

            var tween = _inProgress.GetValueOrDefault(group) ?? Take(group);
            if (tween.State is CanvasGroupAlphaTweenState.FadeOut or CanvasGroupAlphaTweenState.FadeIn)
                continue;

            Begin(tween, widget, CanvasGroupAlphaTweenState.FadeOut, 1, 0, _tweenTime * group.Alpha);
            return true;
        }

        return true;
    }

    void Advance()
    {
        for (var i = 0; i < _inProgressIter.Count; i++)
        {
            var tween = _inProgressIter[i];
            if (tween.TargetWidget == null)
            {
                RemoveTween(tween);
                continue;
            }

            tween.Update();
            if (!tween.IsDone)
                continue;

            if (tween.State == CanvasGroupAlphaTweenState.FadeOut)
            {
                // The parts change while nobody sees it.
                tween.TargetWidget.GetComponent<NavigationLOD>()?.ForceUpdate();
                Begin(tween, tween.TargetWidget, CanvasGroupAlphaTweenState.FadeIn, 0, 1, _tweenTime);
            }
            else if (tween.State != CanvasGroupAlphaTweenState.None)
                RemoveTween(tween);
        }
    }

    CanvasGroupAlphaTween Take(CanvasGroup group)
    {
        var tween = _tweenPool.Pop();
        tween.Reset();
        _inProgress.Add(group, tween);
        _inProgressIter.Add(tween);
        return tween;
    }

    static void Begin(CanvasGroupAlphaTween tween, Widget widget, CanvasGroupAlphaTweenState state, float from, float to, float duration)
    {
        if (tween.TargetWidget != widget)
            tween.TargetWidget = widget;
        tween.State = state;
        tween.Start(from, to, duration);
    }

    /// <summary>Looked up once, also where there is none.</summary>
    Parts PartsOf(Widget widget) => _groupCache.GetValue(widget, static widget => new Parts(widget.GetComponent<CanvasGroup>(), widget.GetComponent<NavigationLOD>()));

    sealed record Parts(CanvasGroup? Group, NavigationLOD? Lod);
}
