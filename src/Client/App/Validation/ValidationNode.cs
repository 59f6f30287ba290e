/*
 * Asks a yes-or-no predicate and goes on at once: true leads to TriggerOnSuccess, false to
 * TriggerOnFailure, both in the base class. If the next step is another node, it is evaluated
 * inside the same call, so a row of nodes runs through before the first one returns.
 */
using System;

namespace Vantro.Client.Core;

/// <summary>A check that the game answers itself.</summary>
public class ValidationNode : ValidationBase<Func<bool>>
{
    /// <summary>
    /// The identifier names this node in the error about a missing predicate; without it the type
    /// name is used.
    /// </summary>
    public ValidationNode(Func<bool> predicate, Action onSuccess, Action? onFailure = null, string? identifier = null)
        : base(predicate, onSuccess, onFailure, identifier)
    {
    }

    public ValidationNode(Func<bool> predicate, Action onSuccess, IValidationBase onFailure, string? identifier = null)
        : base(predicate, onSuccess, onFailure, identifier)
    {
    }

    public ValidationNode(Func<bool> predicate, IValidationBase onSuccess, Action? onFailure = null, string? identifier = null)
        : base(predicate, onSuccess, onFailure, identifier)
    {
    }

    public ValidationNode(Func<bool> predicate, IValidationBase onSuccess, IValidationBase onFailure, string? identifier = null)
        : base(predicate, onSuccess, onFailure, identifier)
    {
    }

    public override void EvaluateAndExecute()
    {
        // After Dispose the predicate is gone, and neither branch runs.
        if (!HasPredicate())
            return;

        if (_validationPredicate())
            TriggerOnSuccess();
        else
            TriggerOnFailure();
    }
}
