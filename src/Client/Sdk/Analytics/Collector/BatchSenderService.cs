using System;
using System.Collections;

namespace Halvane;

/// <summary>Tries a few times; what doesn't get through stays in its file for later.</summary>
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

    public void SendBatch(byte[] eventBatch, Action onSuccess)
    {
        if (!network.IsNetworkReachable() || SdkHosts.Collector == "")
            return;

        if (eventBatch is not { Length: > 0 })
        {
            ZRLogger.LogWarning("Tried to send an empty batch.");
            onSuccess();
            return;
        }

        backgroundWork.ExecuteInMainThreadRoutine(_retryEngine.RunRoutine<byte[], Action>(Send, eventBatch, onSuccess));
    }

    IEnumerator Send(Action<RoutineResult> report, byte[] eventBatch, Action onSuccess) => collector.SendBatchEvents(eventBatch, response =>
    {
        if (!response.HasError)
            onSuccess();
        report(!response.HasError ? RoutineResult.OK : response.IsRetrayable ? RoutineResult.ERROR_RETRAYABLE : RoutineResult.ERROR_NO_RETRAYABLE);
    });
}
