using System;

namespace Halvane;

/// <summary>Reports how fast the frames come, period by period.</summary>
public class FpsRecorderServiceBehaviour : AbstractServiceBehaviour
{
    const float ShortestPeriod = 4;
    const float LongestPeriod = 20;
    const int UsualFrameRate = 60;

    readonly IAnalyticsEventInternalApi _analyticsEventApi;
    float _periodLength;
    double _periodEnd;
    int _samples;
    int _numberOfMissedFrames;
    float _high;
    float _low;
    float _mean;
    float _squares;
    string? _previousContext;
    bool _enabled;

    public FpsRecorderServiceBehaviour(IEngineFacade engineFacade, IAnalyticsEventInternalApi analyticsEventApi, RemoteConfigProvider remoteConfig)
        : base(engineFacade)
    {
        _analyticsEventApi = analyticsEventApi;
        remoteConfig.OnRemoteConfigLoaded += () =>
        {
            if (AnalyticsRemoteConfig.PerformanceFPSReportingEnabled)
                Init(AnalyticsRemoteConfig.PerformanceFPSReportingInterval);
        };
    }

    public static float TargetFrameTimeSeconds => 1f / (Clock.TargetFrameRate > 0 ? Clock.TargetFrameRate : UsualFrameRate);

    public override int Priority() => 20001;

    public void Init(float samplingPeriod)
    {
        _periodLength = Math.Clamp(samplingPeriod, ShortestPeriod, LongestPeriod);
        _enabled = true;
        Reset();
    }

    public override void Update()
    {
        var duration = Clock.UnscaledDelta;
        if (!_enabled || duration <= 0)
            return;

        _samples++;
        if (duration > TargetFrameTimeSeconds)
            _numberOfMissedFrames++;

        var rate = 1 / duration;
        (_high, _low) = (Math.Max(_high, rate), Math.Min(_low, rate));
        if (_samples == 1)
            _periodEnd = Clock.RealTime + _periodLength;

        // Welford's way: no sum grows beyond what a float can hold exactly.
        var before = _mean;
        _mean += (rate - before) / _samples;
        _squares += (rate - before) * (rate - _mean);
        if (Clock.RealTime > _periodEnd && _samples > 1)
            Report();
    }

    void Report()
    {
        var deviation = MathF.Sqrt(_squares / (_samples - 1));
        _analyticsEventApi.TrackFpsRecorder(new FrameRates(_mean, _high, _low, _samples, deviation, (float)_numberOfMissedFrames / _samples), _previousContext);
        Reset();
    }

    void Reset()
    {
        (_samples, _numberOfMissedFrames, _high, _low, _mean, _squares) = (0, 0, 0, float.MaxValue, 0, 0);
        _periodEnd = double.MaxValue;
        _previousContext = AnalyticsContext.CurrentContext;
    }
}
