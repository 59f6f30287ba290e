using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>Holds a state and the one before it, to see what has changed. A copy changes by itself.</summary>
public struct StateContainer<T>(T desiredState, T previousState, IEqualityComparer<T>? equalityComparer)
{
    readonly IEqualityComparer<T>? _equalityComparer = equalityComparer;

    public StateContainer(IEqualityComparer<T>? equalityComparer) : this(default!, equalityComparer)
    {
    }

    public StateContainer(T desiredState, IEqualityComparer<T>? equalityComparer) : this(desiredState, desiredState, equalityComparer)
    {
    }

    public T CurrentState { get; private set; } = desiredState;
    public T PreviousState { get; private set; } = previousState;

    public bool ChangeState(T desiredState) => ChangeState(desiredState, false);

    /// <param name="force">Counts as a change even when the state is the same.</param>
    public bool ChangeState(T desiredState, bool force)
    {
        if (!force && Equals(CurrentState, desiredState))
            return false;

        (PreviousState, CurrentState) = (CurrentState, desiredState);
        return true;
    }

    public readonly bool Equals(T currentState, T desiredState) => (_equalityComparer ?? EqualityComparer<T>.Default).Equals(currentState, desiredState);
}
