/*
 * Keeps one context for each HUD element, together with the same object seen as something to tick
 * and as something that reports changes. The three arrays share one index, and Add writes all of
 * them, so that a replaced context leaves no part of itself behind. The update then runs over the
 * arrays without casting.
 */
namespace Vantro.Orvex.HUD;

/// <summary>Moves the data of the HUD's screens on, and has their widgets hear of changes once a frame.</summary>
public class ElementContextRegistry
{
    readonly object?[] _contextIndex = new object?[HUDElements.Length];
    readonly DirtyFlagsObservable?[] _reactiveContextList = new DirtyFlagsObservable?[HUDElements.Length];
    readonly ITickable?[] _tickableContextList = new ITickable?[HUDElements.Length];

    public void Add(HUDElements element, object? context)
    {
        var index = HUDElements.KeyToIndex(element.Key);
        if (index < 0)
            return;

        _contextIndex[index] = context;
        _reactiveContextList[index] = (context as IReactiveObservable)?.DirtyFlagsObservable;
        _tickableContextList[index] = context as ITickable;
    }

    public void Remove(HUDElements element) => Add(element, null);

    public void Clear()
    {
        for (var i = 0; i < HUDElements.Length; i++)
            Remove(i);
    }

    public void LifecycleUpdatedEventHandler()
    {
        for (var i = 0; i < HUDElements.Length; i++)
        {
            // Ticking comes first, so that what a tick changes can be reported in the same pass.
            _tickableContextList[i]?.Tick(0);
            _reactiveContextList[i]?.TriggerReactiveEvent();
        }
    }
}
