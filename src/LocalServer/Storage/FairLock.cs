using System;
using System.Collections.Generic;
using System.Threading;

namespace Orvex.LocalServer.Storage;

/// <summary>Lets in one caller at a time, in the order in which they came. A plain lock favours whoever has just left it, and keeps the others out for as long as that one goes on asking.</summary>
internal sealed class FairLock
{
    private readonly Lock _gate = new();
    private readonly Queue<ManualResetEventSlim> _waiting = new();
    private bool _isTaken;

    /// <param name="work">It doesn't come back here.</param>
    public T Run<T>(Func<T> work)
    {
        Enter();
        try
        {
            return work();
        }
        finally
        {
            Leave();
        }
    }

    private void Enter()
    {
        var turn = new ManualResetEventSlim();
        lock (_gate)
        {
            if (!_isTaken)
            {
                _isTaken = true;
                return;
            }

            _waiting.Enqueue(turn);
        }

        turn.Wait();
    }

    private void Leave()
    {
        lock (_gate)
        {
            if (_waiting.TryDequeue(out var next))
            {
                next.Set();
            }
            else
            {
                _isTaken = false;
            }
        }
    }
}
