using System;
using System.Collections;
using System.Collections.Generic;

namespace Halvane;

public class RegisterService : IRegisterService
{
    const float _registerWait = 5;

    readonly IEngineFacade _engineFacade;
    readonly NetworkReachabilityProvider _network;
    readonly DeviceTokenProvider _deviceTokenProvider;
    readonly IStandardPropertiesRepository _standardProperties;
    readonly IUlmoraCollectorRestApi _collector;
    readonly IRetryEngine _retryEngine;
    Routine? _registerProcess;

    public RegisterService(
        IEngineFacade engineFacade, NetworkReachabilityProvider network, DeviceTokenProvider deviceTokenProvider,
        IStandardPropertiesRepository standardProperties, IUlmoraCollectorRestApi collector, IRandomGenerator randomGenerator,
        IRetryEngineBuilder retryEngineBuilder)
    {
        (_engineFacade, _network, _deviceTokenProvider) = (engineFacade, network, deviceTokenProvider);
        (_standardProperties, _collector) = (standardProperties, collector);
        _retryEngine = retryEngineBuilder.With(new RetryBuilder(randomGenerator)
            .WithRetryPolicyStrategy(BackOffStrategies.Exponential)
            .WithBaseDelay(TimeSpan.FromSeconds(AnalyticsRemoteConfig.RegisterRetryBaseDelay))
            .WithMaxDelay(TimeSpan.FromSeconds(AnalyticsRemoteConfig.RegisterRetryMaxDelay))
            .WithFastFirst(true)
            .Build()).Build();
        network.OnNetworkReachabilityChanged += _ => TryAgain();
    }

    public void Start()
    {
        if (SdkHosts.Collector != "")
            _registerProcess ??= _engineFacade.StartRoutine(RegisterProcess());
    }

    void TryAgain()
    {
        if (_registerProcess == null || !_network.IsNetworkReachable() || !string.IsNullOrEmpty(_deviceTokenProvider.DeviceToken))
            return;

        _engineFacade.StopRoutine(_registerProcess);
        _registerProcess = _engineFacade.StartRoutine(RegisterProcess());
    }

    IEnumerator RegisterProcess()
    {
        // Batches may still wait for the token of an earlier start.
        _deviceTokenProvider.DeviceTokenChanged(_deviceTokenProvider.DeviceToken);
        Dictionary<string, object?> properties = [];
        yield return _standardProperties.PopulateRegisterStandardProperties(known => properties = known);
        yield return _retryEngine.RunRoutine<Dictionary<string, object?>>(Register, properties);
    }

    IEnumerator Register(Action<RoutineResult> report, Dictionary<string, object?> properties)
    {
        if (!_network.IsNetworkReachable())
        {
            yield return _registerWait;
            yield break;
        }

        yield return _collector.Register(properties, response =>
        {
            if (response.HasError)
            {
                ZRLogger.LogWarning("Can't register the device to obtain the device token");
                report(response.IsRetrayable ? RoutineResult.ERROR_RETRAYABLE : RoutineResult.ERROR_NO_RETRAYABLE);
                return;
            }

            _deviceTokenProvider.DeviceTokenChanged(response.Result?.DeviceToken);
            report(RoutineResult.OK);
        });
    }
}
