using System;
using System.Collections.Concurrent;
using System.Threading;

namespace Vantro.Networking.Core;

/// <summary>Puts callbacks into a queue, whose owner calls them on its own thread.</summary>
public class QueueSyncContext : SynchronizationContext
{
    readonly ConcurrentQueue<CallBackData> _queue;

    public QueueSyncContext(ConcurrentQueue<CallBackData> queue) => _queue = queue;

    public override void Post(SendOrPostCallback d, object? state) => _queue.Enqueue(new CallBackData(state, d));

    public override void Send(SendOrPostCallback d, object? state) => throw new NotImplementedException();

    public record CallBackData(object? obj, SendOrPostCallback callback);
}
