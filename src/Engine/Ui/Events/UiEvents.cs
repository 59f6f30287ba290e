/*
 * Delivers an event to components through a delegate that names a handler interface and the method
 * to call on it. Send tells one object, while SendUp first has ListenerAbove climb the transforms
 * and then hands the object found to Send. Both skip the component at index 0 and any Behaviour
 * that isn't active and enabled. Nothing here reads UiEvent.Used, so a handler that uses the event
 * doesn't keep later components of the same object from hearing it.
 */
using System;

namespace Vantro.Engine.Ui;

/// <summary>Tells objects of events: one object, or the nearest one upwards that listens.</summary>
public static class UiEvents
{
    /// <summary>
    /// These lambdas capture nothing and are kept in static fields, so sending an event creates no
    /// new delegate. Their type arguments also let Send and SendUp infer the handler and the event
    /// type.
    /// </summary>
    public static readonly Action<IPointerEnterHandler, PointerEvent> Enter = static (h, e) => h.OnPointerEnter(e);
    public static readonly Action<IPointerExitHandler, PointerEvent> Exit = static (h, e) => h.OnPointerExit(e);
    public static readonly Action<IPointerDownHandler, PointerEvent> Down = static (h, e) => h.OnPointerDown(e);
    public static readonly Action<IPointerUpHandler, PointerEvent> Up = static (h, e) => h.OnPointerUp(e);
    public static readonly Action<IPointerClickHandler, PointerEvent> Click = static (h, e) => h.OnPointerClick(e);
    public static readonly Action<IInitializeDragHandler, PointerEvent> InitializeDrag = static (h, e) => h.OnInitializeDrag(e);
    public static readonly Action<IBeginDragHandler, PointerEvent> BeginDrag = static (h, e) => h.OnBeginDrag(e);
    public static readonly Action<IDragHandler, PointerEvent> Drag = static (h, e) => h.OnDrag(e);
    public static readonly Action<IEndDragHandler, PointerEvent> EndDrag = static (h, e) => h.OnEndDrag(e);
    public static readonly Action<IDropHandler, PointerEvent> Drop = static (h, e) => h.OnDrop(e);
    public static readonly Action<IScrollHandler, PointerEvent> Scroll = static (h, e) => h.OnScroll(e);
    public static readonly Action<ISelectHandler, UiEvent> Select = static (h, e) => h.OnSelect(e);
    public static readonly Action<IDeselectHandler, UiEvent> Deselect = static (h, e) => h.OnDeselect(e);
    public static readonly Action<IUpdateSelectedHandler, UiEvent> UpdateSelected = static (h, e) => h.OnUpdateSelected(e);
    public static readonly Action<IMoveHandler, MoveEvent> Move = static (h, e) => h.OnMove(e);
    public static readonly Action<ISubmitHandler, UiEvent> Submit = static (h, e) => h.OnSubmit(e);
    public static readonly Action<ICancelHandler, UiEvent> Cancel = static (h, e) => h.OnCancel(e);

    /// <summary>Tells all running components of an object that listen. Answers whether there was one.</summary>
    public static bool Send<THandler, TEvent>(SceneObject? target, TEvent e, Action<THandler, TEvent> tell)
        where THandler : class where TEvent : UiEvent
    {
        var heard = false;
        if (target == null || !target!.ActiveInHierarchy)
        {
            return false;
        }

        for (var i = 1; i < target.Components.Count; i++)
        {
            // A component that isn't a Behaviour has no enabled state to test here, so
            // implementing the interface is enough for it.
            if (target.Components[i] is not THandler handler || target.Components[i] is Behaviour { IsActiveAndEnabled: false })
            {
                continue;
            }

            // Set before the call, so a handler that throws still counts as having heard the
            // event.
            heard = true;
            try
            {
                tell(handler, e);
            }
            catch (Exception fault)
            {
                // The fault is logged and the loop goes on, so one failing handler doesn't silence
                // those after it or reach the caller.
                Log.Exception(fault, target);
            }
        }

        return heard;
    }

    /// <summary>Tells the nearest object at or above this one that listens, and answers which it was.</summary>
    public static SceneObject? SendUp<THandler, TEvent>(SceneObject? from, TEvent e, Action<THandler, TEvent> tell)
        where THandler : class where TEvent : UiEvent
    {
        var listener = ListenerAbove<THandler>(from);
        // Without a listener this passes null, which Send answers with false.
        Send(listener, e, tell);
        return listener;
    }

    /// <summary>The nearest object at or above this one with a running component that listens.</summary>
    public static SceneObject? ListenerAbove<THandler>(SceneObject? from) where THandler : class
    {
        for (var at = from == null ? null : from!.Transform; at is not null; at = at.Parent)
        {
            var parts = at.SceneObject.Components;
            for (var i = 1; i < parts.Count; i++)
            {
                // The same test as in Send, so that the climb doesn't stop at an object whose
                // handlers are all switched off.
                if (parts[i] is THandler && parts[i] is not Behaviour { IsActiveAndEnabled: false })
                {
                    return at.SceneObject;
                }
            }
        }

        return null;
    }
}
