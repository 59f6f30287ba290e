using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>Does the same work on one item after another, on a worker. Used on the main thread.</summary>
public class AsyncWorkHandler
{
    /// <summary>The first is the one at work.</summary>
    readonly Queue<object> _dataQueue = new();

    public VantroThread? ThreadHandler { get; set; }

    public bool Idle => _dataQueue.Count == 0;

    public void RegisterWork(VantroThread.ThreadDoWork body) =>
        ThreadHandler = new VantroThread { OnDoWork = body, OnCompleteByCallerContext = BGRunWorkerCompleted };

    public void EnqueueWork(object item)
    {
        _dataQueue.Enqueue(item);
        if (_dataQueue.Count == 1)
            PollQueue();
    }

    public void PollQueue()
    {
        if (_dataQueue.TryPeek(out object? next))
            ThreadHandler?.DoWorkAsync(next);
    }

    void BGRunWorkerCompleted(object? result)
    {
        _dataQueue.Dequeue();
        PollQueue();
    }
}
