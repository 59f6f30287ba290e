using System;

namespace Vantro.Client.Cinematic;

/// <summary>
/// Tells an actor what to do, once for each time that its state is entered: at once, at a time, or at the latest when the state is left. On a group
/// of states it does so when the storyboard comes into it. Content names classes, so each storyboard derives its own.
/// </summary>
/// <typeparam name="T">The actors of the storyboard.</typeparam>
public abstract class ActorCommand<T> : DirectorCommandReceiver where T : struct, Enum
{
    [Stored] T _targetActor;
    [Stored] AnimatorParameterKind _paramenterType = AnimatorParameterKind.Trigger;
    [Stored] string _parameterName = "";
    [Stored] bool _boolValue = true;
    [Stored] int _floatValue;
    [Stored] ValueOperation _valueOperation;

    /// <summary>Share of the state's clip.</summary>
    [Stored] float _time;

    bool _done;

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        _done = false;
        if (_director == null)
            Debug.LogErrorFormat((int)OrvexLogGroups.Cinematic, "[CHEST ACTOR COMMAND] The director on {0} is null", animator.Name);
        else if (_time <= 0)
            Fire();
    }

    protected override void OnStateUpdated(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (!_done && state.NormalisedTime >= _time)
            Fire();
    }

    protected override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (!_done)
            Fire();
    }

    protected override void OnGroupEntered(Animator animator, AnimatorStateInfo state, int layer) => Fire();

    void Fire()
    {
        _done = true;
        if (_director != null && _director.TryGetActor(Convert.ToInt32(_targetActor), out var actor))
            ActorCommand.Execute(actor.AnimatorComponent, _paramenterType, _parameterName, _boolValue, _floatValue, _valueOperation);
    }
}
