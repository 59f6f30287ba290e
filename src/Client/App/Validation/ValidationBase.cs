/*
 * Holds one predicate and, for each of the two answers, an action or a further step, so that steps
 * linked through their constructors form a tree. EvaluateAndExecute of a subclass asks the
 * predicate and calls TriggerOnSuccess or TriggerOnFailure, and Continue then runs the action or
 * evaluates the next step. Dispose goes down the same links and drops the delegates; from then on
 * HasPredicate logs an error and returns false.
 */
using System;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core;

/// <summary>
/// Asks its predicate and goes on with what is meant for the answer: a last action, the next step, or nothing.
/// </summary>
public abstract class ValidationBase<T> : IValidationBase where T : Delegate
{
    /// <summary>Ends a chain on purpose.</summary>
    public static readonly Action Stop = () => { };

    protected T? _validationPredicate;

    readonly string? _identifier;
    /// <summary>
    /// A constructor sets the action or the next step for an answer, not both. If onFailure is
    /// null, a negative answer ends the chain silently.
    /// </summary>
    Action? _onSuccess;
    Action? _onFailure;
    IValidationBase? _onValidationSuccess;
    IValidationBase? _onValidationFailure;

    protected ValidationBase(T predicate, Action onSuccess, Action? onFailure, string? identifier) : this(predicate, identifier) =>
        (_onSuccess, _onFailure) = (onSuccess, onFailure);

    protected ValidationBase(T predicate, Action onSuccess, IValidationBase onFailure, string? identifier) : this(predicate, identifier) =>
        (_onSuccess, _onValidationFailure) = (onSuccess, onFailure);

    protected ValidationBase(T predicate, IValidationBase onSuccess, Action? onFailure, string? identifier) : this(predicate, identifier) =>
        (_onValidationSuccess, _onFailure) = (onSuccess, onFailure);

    protected ValidationBase(T predicate, IValidationBase onSuccess, IValidationBase onFailure, string? identifier) : this(predicate, identifier) =>
        (_onValidationSuccess, _onValidationFailure) = (onSuccess, onFailure);

    ValidationBase(T predicate, string? identifier) => (_validationPredicate, _identifier) = (predicate, identifier);

    protected string Name => _identifier ?? GetType().Name;

    public abstract void EvaluateAndExecute();

    public void TriggerOnSuccess() => Continue(_onSuccess, _onValidationSuccess);

    public void TriggerOnFailure() => Continue(_onFailure, _onValidationFailure);

    /// <summary>Ends the whole chain from here on.</summary>
    public virtual void Dispose()
    {
        // The next steps are disposed before the links to them are cleared, or they could no
        // longer be reached.
        _onValidationSuccess?.Dispose();
        _onValidationFailure?.Dispose();
        _validationPredicate = null;
        // A trigger that arrives after this, such as a late button press, finds nothing left to
        // run.
        _onSuccess = _onFailure = null;
        _onValidationSuccess = _onValidationFailure = null;
    }

    /// <summary>
    /// Tells the compiler that the predicate isn't null after a true result, so subclasses may call
    /// it without a check of their own.
    /// </summary>
    [MemberNotNullWhen(true, nameof(_validationPredicate))]
    protected bool HasPredicate()
    {
        if (_validationPredicate == null)
            Debug.LogErrorFormat("Cannot evaluate {0} because all handled validation predicates are null", Name);
        return _validationPredicate != null;
    }

    static void Continue(Action? action, IValidationBase? next)
    {
        action?.Invoke();
        next?.EvaluateAndExecute();
    }
}
