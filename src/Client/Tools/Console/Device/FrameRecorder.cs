using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.Tools;

/// <summary>Records how long frames take, for as long as it is switched on.</summary>
public sealed class FrameRecorder : Behaviour
{
    const float MillisecondsPerSecond = 1000;

    double _begin;
    float _renderTime;

    static FrameTimingStats Frames => Hub.Reporting.FrameTimings;

    protected override void OnEnabled()
    {
        Frames.ClearRecording();
        Frames.StartRecording(0);
        RenderTiming.Init();
        RenderTiming.OnGPUTimeMeasured += NoteRenderTime;
    }

    protected override void OnUpdate() => _begin = Clock.RealTime;

    /// <summary>What runs between the first updates and the last ones counts as the game's own time.</summary>
    protected override void OnLateUpdate()
    {
        var (total, scripts) = (Clock.UnscaledDelta, Clock.RealTime - _begin);
        Frames.RecordFrame(total, scripts, _renderTime);
        if (Hub.Reporting.PerformanceStats.IsTracking)
            Hub.Reporting.PerformanceStats.ProcessNewFrameTimes(total * MillisecondsPerSecond, scripts * MillisecondsPerSecond, _renderTime * MillisecondsPerSecond);
    }

    protected override void OnDisabled()
    {
        Frames.StopRecording();
        RenderTiming.OnGPUTimeMeasured -= NoteRenderTime;
    }

    void NoteRenderTime(float milliseconds) => _renderTime = milliseconds / MillisecondsPerSecond;
}
