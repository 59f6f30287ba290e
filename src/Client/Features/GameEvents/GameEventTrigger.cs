using System.Collections;

/// <summary>Posts a game event at a moment of its object's life, or when it is asked to.</summary>
public class GameEventTrigger : Behaviour
{
    [Stored] HashedGameEvent _event = new();
    [Stored] ExecutionTrigger _executionTrigger;
    [Stored] float _executionDelaySeconds;

    public enum ExecutionTrigger
    {
        Manual, Created, Enabled, Started, Disabled, Destroyed
    }

    /// <summary>Goes with the event, and stays for the next one.</summary>
    public object? EventData { get; set; }

    public void PostEvent()
    {
        // A routine of an object that goes would go with it.
        if (IsActiveAndEnabled)
            StartRoutine(Post());
        else
            Post().RunApart();
    }

    public void PostEvent(object? eventData)
    {
        EventData = eventData;
        PostEvent();
    }

    /// <summary>Posts the hash of a text.</summary>
    public void PostEventWithString(string eventData) => PostEvent(TwoLaneHash.Of(eventData));

    protected override void OnCreated() => PostAt(ExecutionTrigger.Created);

    protected override void OnEnabled() => PostAt(ExecutionTrigger.Enabled);

    protected override void OnStarted() => PostAt(ExecutionTrigger.Started);

    protected override void OnDisabled() => PostAt(ExecutionTrigger.Disabled);

    protected override void OnDestroyed() => PostAt(ExecutionTrigger.Destroyed);

    void PostAt(ExecutionTrigger moment)
    {
        if (_executionTrigger == moment)
            PostEvent();
    }

    IEnumerator Post()
    {
        var (name, owner) = (_event.StringValue, SceneObject.Name);
        yield return _executionDelaySeconds;
        if (!string.IsNullOrEmpty(name))
            Hub.Events.EventMessenger.PostEvent(_event, EventData);
        else
            Debug.LogErrorFormat("PostEvent FAILED: event {0} on gameobject {1}", name, owner);
    }
}
