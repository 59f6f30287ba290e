/// <summary>Calls what content files bind to it whenever a game event is posted, also while it is off.</summary>
public class HashEventAction : Behaviour
{
    [Stored] GameEvents _eventToListenTo;
    [Stored] EngineEvent _hashEvent = new();

    protected override void OnStarted() => _eventToListenTo.Subscribe(OnPosted);

    protected override void OnDestroyed() => _eventToListenTo.Unsubscribe(OnPosted);

    void OnPosted(HashedGameEvent gameEvent, object? data) => _hashEvent.Invoke();
}
