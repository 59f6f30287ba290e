/*
 * Feeds the shared frame timings while enabled. Begin notes the time in the Results phase, and
 * End, in the Layout phase, takes the difference as script time and records it with the whole
 * frame's length. The render time comes separately, through the event of RenderTiming, so each
 * frame is recorded with the last value that arrived.
 */
namespace Vantro.Client.Tools;

/// <summary>Records how long frames take, for as long as it is switched on.</summary>
public sealed class FrameRecorder : Behaviour
{
    const float MillisecondsPerSecond = 1000;

    double _begin;
    float _renderTime;

    static FrameTimingStats Frames => Reporting.FrameTimings;
    static Reporting Reporting => Hub.Reporting;

    protected override void OnEnabled()
    {
        // Zero means that no Begin has run yet. A time left from an earlier recording would make
        // End count the whole pause as script time.
        _begin = 0;
        Frames.ClearRecording();
        Frames.StartRecording(0);
        RenderTiming.Init();
        RenderTiming.OnGPUTimeMeasured += NoteRenderTime;
        Loop.Add(FramePhase.Results, Begin);
        Loop.Add(FramePhase.Layout, End);
    }

    protected override void OnDisabled()
    {
        Frames.StopRecording();
        RenderTiming.OnGPUTimeMeasured -= NoteRenderTime;
        Loop.Remove(FramePhase.Results, Begin);
        Loop.Remove(FramePhase.Layout, End);
    }

    void Begin() => _begin = Clock.RealTime;

    void End()
    {
        // The recorder was switched on in the middle of this frame.
        if (_begin == 0)
            return;

        // All three times are in seconds here; only the performance stats below get milliseconds.
        var (total, scripts) = (Clock.UnscaledDelta, Clock.RealTime - _begin);
        Frames.RecordFrame(total, scripts, _renderTime);
        if (Reporting.PerformanceStats.IsTracking)
            Reporting.PerformanceStats.ProcessNewFrameTimes(total * MillisecondsPerSecond, scripts * MillisecondsPerSecond, _renderTime * MillisecondsPerSecond);
    }

    void NoteRenderTime(float milliseconds) => _renderTime = milliseconds / MillisecondsPerSecond;
}
