using System;
using System.Collections;
using System.Threading.Tasks;

namespace Halvane;

/// <summary>Tries something until it works or the policy gives up.</summary>
public interface IRetryEngine
{
    void SetPolicy(IRetryPolicy retryPolicy);

    /// <summary>Holds its thread up while it waits.</summary>
    void Run(Action action);

    Task RunAsync(Func<Task> action);

    /// <summary>Has to be run as a routine. The action reports what came of the attempt.</summary>
    IEnumerator RunRoutine<T>(Func<Action<RoutineResult>, T, IEnumerator> action, T param);

    /// <inheritdoc cref="RunRoutine{T}(Func{Action{RoutineResult}, T, IEnumerator}, T)"/>
    IEnumerator RunRoutine<T>(Func<Action<RetryResult>, T, IEnumerator> action, T param);

    /// <inheritdoc cref="RunRoutine{T}(Func{Action{RoutineResult}, T, IEnumerator}, T)"/>
    IEnumerator RunRoutine<T, Z>(Func<Action<RoutineResult>, T, Z, IEnumerator> action, T param, Z param2);

    /// <inheritdoc cref="RunRoutine{T}(Func{Action{RoutineResult}, T, IEnumerator}, T)"/>
    IEnumerator RunRoutine<T, Z>(Func<Action<RetryResult>, T, Z, IEnumerator> action, T param, Z param2);
}
