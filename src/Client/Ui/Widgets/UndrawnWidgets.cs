using System;
using System.Collections.Generic;
using System.Reflection;

namespace Vantro.Client.UI;

/// <summary>Tells the log of widgets that were given something to show and that nobody had draw it: on the screen they only look empty.</summary>
static class UndrawnWidgets
{
    /// <summary>Seconds. Some screens wait for an answer between the two.</summary>
    const double Patience = 1;

    static readonly List<(Widget Widget, double Until)> _waiting = [];
    static readonly HashSet<(Type, string)> _told = [];

    public static void Watch(Widget widget) => _waiting.Add((widget, Clock.UnscaledTime + Patience));

    /// <summary>Once a frame. Nearly all are drawn in the frame that binds them.</summary>
    public static void Look()
    {
        if (_waiting.Count == 0)
            return;

        foreach (var (widget, until) in _waiting)
            if (until <= Clock.UnscaledTime && LooksEmpty(widget))
                Tell(widget);
        _waiting.RemoveAll(static waiting => waiting.Until <= Clock.UnscaledTime || !LooksEmpty(waiting.Widget));
    }

    /// <summary>A widget that is off is watched again when it comes on.</summary>
    static bool LooksEmpty(Widget widget) => widget != null && widget.IsUndrawn && widget.IsActiveAndEnabled;

    static void Tell(Widget widget)
    {
        if (!WaitsToBeDrawn(widget.GetType()) || !_told.Add((widget.GetType(), widget.Name)))
            return;

        var advice = widget.GetComponentInParent<BaseListContainer>() != null
            ? "Its list draws what it binds with refreshOnSpawn or refreshAfterBind"
            : "Use Present, or call RefreshAppearance after BindDataContext";
        Debug.LogError($"{widget.GetType().Name} was bound, but never drawn: {PlaceOf(widget.Transform)}. {advice}.", (int)OrvexLogGroups.UI, widget);
    }

    /// <summary>The widget's path from the name of the screen's template down.</summary>
    static string PlaceOf(Transform at) =>
        at.Parent == null || at.SceneObject.GetComponent<CanvasController>() != null ? at.SceneObject.Name : $"{PlaceOf(at.Parent)}/{at.SceneObject.Name}";

    /// <summary>Some only hand their context on, and some know themselves when to draw.</summary>
    static bool WaitsToBeDrawn(Type widget) =>
        OwnerOf("SetWidgetData", widget) != typeof(Widget<>) && OwnerOf(nameof(Widget.RefreshAppearance), widget) is { IsGenericType: true };

    static Type OwnerOf(string method, Type widget)
    {
        var owner = widget.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])!.DeclaringType!;
        return owner.IsGenericType ? owner.GetGenericTypeDefinition() : owner;
    }
}
