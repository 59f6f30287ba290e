using System;

namespace Halvane;

public interface IBatchSenderService
{
    /// <param name="onSuccess">Runs on the main thread when the collector has taken the batch.</param>
    void SendBatch(byte[] eventBatch, Action onSuccess);
}
