#nullable disable
using System;
using System.Linq;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// One link in a chain that decides whether something over a map object is seen. A link follows those above it, and tells those
/// below when its own state changes. The kinds differ in what they show or hide.
/// </summary>
public abstract class BaseNavigationEventHandler : Behaviour
{
    /// <summary>The links above.</summary>
    [Stored(Optional = true)] BaseNavigationEventHandler[] _handlers = [];

    bool _isVisible;

    public event Action VisibilityChangedEvent;

    public bool IsVisible
    {
        get => _isVisible;
        set
        {
            if (_isVisible == value)
                return;

            _isVisible = value;
            VisibilityChangedEvent?.Invoke();
        }
    }

    protected bool HasHandlers => _handlers.Length > 0;

    /// <summary>Also without any.</summary>
    protected bool AreAllHandlersVisible => _handlers.All(static handler => handler.IsVisible);

    protected override void OnStarted()
    {
        foreach (var handler in _handlers)
            handler.VisibilityChangedEvent += Evaluate;
    }

    protected override void OnDestroyed()
    {
        foreach (var handler in _handlers)
            handler.VisibilityChangedEvent -= Evaluate;
    }

    /// <summary>A link above has changed.</summary>
    public virtual void Evaluate()
    {
    }
}
