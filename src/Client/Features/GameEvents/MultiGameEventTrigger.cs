/*
 * Waits for its own delay, then asks the listed triggers in order to post. Each of them starts its
 * own delay only then, so delays add up: 2 seconds here and 3 there post after 5. PostEvent starts
 * this, called from outside or by the lifecycle method that matches the chosen moment.
 */
using System.Collections;
using System.Collections.Generic;

/// <summary>Lets several <see cref="GameEventTrigger"/>s post, each after its own delay.</summary>
public class MultiGameEventTrigger : Behaviour
{
    [Stored] GameEventTrigger.ExecutionTrigger _executionTrigger;
    /// <summary>
    /// Their own moments still apply, so one that isn't set to Manual posts at that moment as well.
    /// </summary>
    [Stored] List<GameEventTrigger> _triggers = new();
    [Stored] float _executionDelaySeconds;

    public void PostEvent()
    {
        // A routine of an object that goes would go with it.
        if (IsActiveAndEnabled)
            StartRoutine(Post());
        else
            Post().RunApart();
    }

    protected override void OnCreated() => PostAt(GameEventTrigger.ExecutionTrigger.Created);

    protected override void OnEnabled() => PostAt(GameEventTrigger.ExecutionTrigger.Enabled);

    protected override void OnStarted() => PostAt(GameEventTrigger.ExecutionTrigger.Started);

    protected override void OnDisabled() => PostAt(GameEventTrigger.ExecutionTrigger.Disabled);

    protected override void OnDestroyed() => PostAt(GameEventTrigger.ExecutionTrigger.Destroyed);

    void PostAt(GameEventTrigger.ExecutionTrigger moment)
    {
        if (_executionTrigger == moment)
            PostEvent();
    }

    IEnumerator Post()
    {
        yield return _executionDelaySeconds;
        foreach (var trigger in _triggers)
            trigger.PostEvent();
    }
}
