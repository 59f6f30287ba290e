using System;
using System.Collections;

namespace Halvane;

/// <summary>Says from time to time that the game runs. After a short pause it makes up for what the pause left out.</summary>
public class HearBeatServiceBehaviour : AbstractServiceBehaviour
{
    const string BackfillContext = "backfill_generic";

    readonly IAnalyticsEventInternalApi _analyticsEventInternalApi;
    Routine? _beating;
    DateTimeOffset pauseTime = Clock.Source.GetUtcNow();

    public HearBeatServiceBehaviour(IEngineFacade engineFacade, IAnalyticsEventInternalApi analyticsEventApi, RemoteConfigProvider remoteConfig)
        : base(engineFacade)
    {
        _analyticsEventInternalApi = analyticsEventApi;
        remoteConfig.OnRemoteConfigLoaded += StartBeating;
    }

    public override int Priority() => 20002;

    public override void OnApplicationPause(bool paused)
    {
        if (!AnalyticsRemoteConfig.HeartbeatPulseEnabled)
            return;

        if (paused)
        {
            if (_beating != null)
                EngineFacade.StopRoutine(_beating);
            _beating = null;
            pauseTime = Clock.Source.GetUtcNow();
            return;
        }

        var gap = (Clock.Source.GetUtcNow() - pauseTime).TotalSeconds;
        if (gap <= AnalyticsRemoteConfig.HeartbeatBackfillThreshold)
            Backfill((int)gap);
        StartBeating();
    }

    void StartBeating()
    {
        if (AnalyticsRemoteConfig.HeartbeatPulseEnabled)
            _beating ??= EngineFacade.StartRoutine(Beat());
    }

    void Backfill(int gap)
    {
        var interval = AnalyticsRemoteConfig.HeartbeatPulseInterval;
        for (var i = 0; i < (int)(gap / interval); i++)
            _analyticsEventInternalApi.TrackHeartbeat(BackfillContext, pauseTime.AddSeconds(i * (int)interval).ToFileTime());
    }

    IEnumerator Beat()
    {
        var interval = AnalyticsRemoteConfig.HeartbeatPulseInterval;
        while (true)
        {
            _analyticsEventInternalApi.TrackHeartbeat();
            yield return interval;
        }
    }
}
