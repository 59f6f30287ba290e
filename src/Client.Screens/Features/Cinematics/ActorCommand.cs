/*
 * Changes one animator parameter from values stored in content. The instance method passes its
 * stored fields to the static one, which other commands can call with their own values. The caller
 * finds the animator through ActorId, as Execute doesn't look it up.
 */
using System;

namespace Vantro.Client.Cinematic;

public enum ValueOperation
{
    Equal, Add, Sub
}

/// <summary>Sets one parameter of an actor's animator.</summary>
[Serializable]
public class ActorCommand
{
    [Stored] int _actorId;
    [Stored] AnimatorParameterKind _paramenterType = AnimatorParameterKind.Trigger;
    [Stored] string _parameterName = "";
    [Stored] bool _boolValue = true;

    /// <summary>The value for numbers of either kind.</summary>
    [Stored] int _floatValue;

    /// <summary>Applies to numbers only.</summary>
    [Stored] ValueOperation _valueOperation;

    public int ActorId => _actorId;

    /// <param name="targetAnimator">Nothing happens to an actor without one, or whose animator doesn't have the parameter.</param>
    public void Execute(Animator? targetAnimator) =>
        Execute(targetAnimator, _paramenterType, _parameterName, _boolValue, _floatValue, _valueOperation);

    internal static void Execute(Animator? target, AnimatorParameterKind kind, string name, bool flag, int number, ValueOperation operation)
    {
        var id = NameHash.Of(name);
        // This comes before the switch, so an unknown kind throws only when the animator has the
        // parameter.
        if (target == null || !target.ContainsParameter(id))
            return;

        switch (kind)
        {
            case AnimatorParameterKind.Float:
                // The present value loses its fraction before it is combined: 2.7 with Add and 3
                // gives 5.
                target.SetFloatWrapper(id, Combine((int)target.GetFloat(id)));
                break;
            case AnimatorParameterKind.Int:
                target.SetIntegerWrapper(id, Combine(target.GetInteger(id)));
                break;
            case AnimatorParameterKind.Bool:
                target.SetBoolWrapper(id, flag);
                break;
            case AnimatorParameterKind.Trigger:
                target.SetTriggerWrapper(id);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(kind), kind, null);
        }

        // Equal falls to the last case, which ignores the present value and returns the number
        // itself.
        int Combine(int now) => operation switch { ValueOperation.Add => now + number, ValueOperation.Sub => now - number, _ => number };
    }
}
