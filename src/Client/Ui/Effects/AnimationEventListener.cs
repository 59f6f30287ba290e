using System.Collections.Generic;

namespace Vantro.UI.Core;

/// <summary>Draws what stands beside it anew when a game event calls its name.</summary>
public class AnimationEventListener : Behaviour
{
    [Stored] HashedGameEvent _event = new("UI/ALERT_APPEAR");

    /// <summary>The name whose hash comes with the event.</summary>
    [Stored] string _idString = "";

    List<IRefreshHandler> _refreshHandlers = [];
    int _hash;

    protected override void OnStarted()
    {
        _refreshHandlers = GetComponents<IRefreshHandler>();
        if (_refreshHandlers.Count == 0)
            Debug.LogError("AnimationEventListener::Start – Cannot register for events as there are no IRefreshHandlers on this game object.");
        _hash = _idString.GetLegacyHashCode();
        _event.Subscribe(OnEventTriggered);
    }

    protected override void OnDestroyed() => _event.Unsubscribe(OnEventTriggered);

    public void OnEventTriggered(HashedGameEvent gameEvent, object? data)
    {
        if (data is int hash && hash == _hash)
            _refreshHandlers.ForEach(static handler => handler.RefreshAppearance());
    }
}
