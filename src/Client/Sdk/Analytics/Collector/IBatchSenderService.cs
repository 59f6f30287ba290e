using System;

namespace Halvane;

public interface IBatchSenderService
{
    /// <param name="onDone">Runs on the main thread when the collector has taken the batch, or never will.</param>
    void SendBatch(byte[] eventBatch, Action onDone);
}
