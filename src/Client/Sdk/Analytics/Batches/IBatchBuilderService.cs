using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>Makes batches of events, keeps each in a file until the collector has it, and sends them.</summary>
public interface IBatchBuilderService
{
    /// <param name="parameters">The SDK's own; they belong to the event from now on.</param>
    /// <param name="externalParameters">The caller's; they are copied.</param>
    void AddEvent(
        EventType eventType, string eventName, EventPriority priority, Dictionary<string, object?>? parameters, Dictionary<string, object?>? externalParameters);

    /// <param name="onFinish">Runs after each batch that the collector has taken.</param>
    /// <param name="allowSend">Else the batches only go into their files.</param>
    void Flush(Action? onFinish, bool allowSend);

    void SendPersistedBatches();
}
