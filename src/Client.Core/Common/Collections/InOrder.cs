using System;
using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>Lets results that become ready at different times take effect in the order in which they were begun.</summary>
public sealed class InOrder
{
    readonly Queue<Turn> _waiting = new();

    /// <summary>Call what it returns with the result, once. <paramref name="apply"/> runs when all earlier ones have had their turn.</summary>
    public Action<T> Join<T>(Action<T> apply)
    {
        var turn = new Turn();
        _waiting.Enqueue(turn);
        return result =>
        {
            turn.Apply = () => apply(result);
            while (_waiting.TryPeek(out var next) && next.Apply != null)
            {
                _waiting.Dequeue();
                next.Apply();
            }
        };
    }

    sealed class Turn
    {
        public Action? Apply;
    }
}
