using System;
using System.Collections;

namespace Halvane;

/// <summary>Sends batches of events to the collector. It tries a few times; what doesn't get through stays in its file for later.</summary>
public class BatchSenderService(
    NetworkReachabilityProvider network, IUlmoraCollectorRestApi collector, IRetryEngineBuilder retryEngineBuilder, IBackgroundWork backgroundWork,
    IRandomGenerator randomGenerator) : IBatchSenderService
{
    readonly IRetryEngine _retryEngine = retryEngineBuilder.With(new RetryBuilder(randomGenerator)
        .WithRetryPolicyStrategy(BackOffStrategies.Exponential)
        .WithBaseDelay(TimeSpan.FromSeconds(AnalyticsRemoteConfig.SendEventsRetryBaseDelay))
        .WithMaxDelay(TimeSpan.FromSeconds(AnalyticsRemoteConfig.SendEventsRetryMaxDelay))
        .WithMaxRetries(AnalyticsRemoteConfig.SendEventsRetryMaxRetries)
        .WithFastFirst(true)
        .Build()).Build();

    public void SendBatch(byte[] eventBatch, Action onDone)
    {
        if (!network.IsNetworkReachable() || SdkHosts.Collector == "")
            return;

        if (eventBatch is not { Length: > 0 })
        {
            ZRLogger.LogWarning("Tried to send an empty batch.");
            onDone();
            return;
        }

        backgroundWork.ExecuteInMainThreadRoutine(_retryEngine.RunRoutine<byte[], Action>(Send, eventBatch, onDone));
    }

    IEnumerator Send(Action<RoutineResult> report, byte[] eventBatch, Action onDone) => collector.SendBatchEvents(eventBatch, response =>
    {
        var isTaken = !response.HasError && response.Result is { Success: true };
        if (isTaken || IsRefusedForGood(response))
            onDone();
        report(isTaken ? RoutineResult.OK
            : !response.HasError || response.IsRetrayable ? RoutineResult.ERROR_RETRAYABLE : RoutineResult.ERROR_NO_RETRAYABLE);
    });

    /// <summary>Malformed or too large, which it stays. A key that isn't known may be tomorrow.</summary>
    static bool IsRefusedForGood(GenericResponse<Response> response) => response is { HasError: true, IsRetrayable: false, Error: "400" or "413" };
}
