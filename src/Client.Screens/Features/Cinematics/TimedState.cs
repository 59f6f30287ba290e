using System;

namespace Vantro.Client.Cinematic;

[Flags]
public enum StateBehaviourEvents
{
    None = 0, OnStateEnter = 1, OnStateUpdate = 2, OnStateExit = 4
}

/// <summary>Does something at chosen moments of a state: when it begins, once after a while, when it ends. Anew each time that it is entered.</summary>
public abstract class TimedState : DirectorCommandReceiver
{
    [Stored] StateBehaviourEvents _onEvent = StateBehaviourEvents.OnStateEnter;

    /// <summary>Seconds, for what happens within the state.</summary>
    [Stored] float _delay;

    bool _triggerComplete;

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        _triggerComplete = false;
        if (_onEvent.HasFlag(StateBehaviourEvents.OnStateEnter))
            _triggerComplete = TryTrigger();
    }

    protected override void OnStateUpdated(Animator animator, AnimatorStateInfo state, int layer)
    {
        var isDue = _onEvent.HasFlag(StateBehaviourEvents.OnStateEnter) || _onEvent.HasFlag(StateBehaviourEvents.OnStateUpdate) && state.NormalisedTime * state.Length >= _delay;
        if (!_triggerComplete && isDue)
            _triggerComplete = TryTrigger();
    }

    protected override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (_onEvent.HasFlag(StateBehaviourEvents.OnStateExit))
            TryTrigger();
    }

    /// <returns>False to be asked again in the next frame.</returns>
    protected abstract bool TryTrigger();
}
