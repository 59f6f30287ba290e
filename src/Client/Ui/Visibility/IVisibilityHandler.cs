using System;

namespace Vantro.Client.UI;

/// <summary>Has several ways in and out, and tells when they begin and end. Listeners get the context with it.</summary>
public interface IVisibilityHandler
{
    int EntryPoint { get; }
    int ExitPoint { get; }
    VisibilityState VisibilityState { get; }

    event Action<IVisibilityHandler, object?> AboutToShowEvent;
    event Action<IVisibilityHandler, object?> DidShowEvent;
    event Action<IVisibilityHandler, object?> AboutToHideEvent;
    event Action<IVisibilityHandler, object?> DidHideEvent;

    void Show(int entryPoint);
    void Show(int entryPoint, bool instant);
    void Hide(int exitPoint);
    void Hide(int exitPoint, bool instant);
}
