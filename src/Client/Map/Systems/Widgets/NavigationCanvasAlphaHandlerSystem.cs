/*
 * Handlers that the set reports as added wait in _added, move to _inProgress when their fade
 * starts, and are stepped there in each Update until the set reports them removed.
 */
#nullable disable
using System.Collections.Generic;
using Vantro.Engine;
using Vantro.Orvex.Navigation;

namespace Vantro.Client.Core.Systems;

/// <summary>Steps the fades of labels. Only so many appear in one frame; those that change or go never wait.</summary>
public class NavigationCanvasAlphaHandlerSystem : RuntimeSystem
{
    [Stored] int _stride = 10;
    [Stored][RuntimePropertyRead] NavigationCanvasAlphaEventHandlerSet _set;

    readonly HashSet<NavigationCanvasAlphaEventHandler> _added = new();
    readonly HashSet<NavigationCanvasAlphaEventHandler> _inProgress = new();

    public override void Initialize()
    {
        _added.Clear();
        _inProgress.Clear();
    }

    public override void Update()
    {
        var time = (float)Clock.Time;
        foreach (var handler in _inProgress)
            handler.UpdateTween(time);
        StartFades(time);

        // Taken in after StartFades, so a newcomer gets its first step in the next Update.
        foreach (var handler in _set.AddedItems)
            _added.Add(handler);
        // Removals come last: a handler in both lists ends up in neither set.
        foreach (var handler in _set.RemovedItems)
        {
            _added.Remove(handler);
            _inProgress.Remove(handler);
        }

        _set.ClearTracked();
    }

    public override void Destroy()
    {
        _added.Clear();
        _inProgress.Clear();
    }

    void StartFades(float time)
    {
        if (_added.Count == 0)
            return;

        var appearing = 0;
        foreach (var handler in _added)
        {
            // The count rises only for handlers at 0 that head for their active value. With a
            // stride of 10, 25 of them start as 10, 10 and 5 over three frames.
            if (handler.CurrentValue == 0 && handler.TargetValue == handler.ActiveTargetValue && appearing++ >= _stride)
                continue;

            handler.LastUpdatedTime = time;
            handler.UpdateTween(time);
            _inProgress.Add(handler);
        }

        _added.ExceptWith(_inProgress);
    }
}
