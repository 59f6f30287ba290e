namespace Vantro.Client.Core;

/// <summary>How long the frames of a recording took, in seconds.</summary>
public class FrameTimingStats
{
    public FloatMetric TotalTimes { get; } = new();
    public FloatMetric ScriptTimes { get; } = new();
    public FloatMetric RenderTimes { get; } = new();

    /// <summary>The times from one frame to the next.</summary>
    public FloatMetric FrameTimeMeasures { get; } = new();

    public bool HasRecording => TotalTimes.ValueCount > 0;

    public void StartRecording(int frameCountPrediction)
    {
        StopRecording();
        FrameTimer.OnFrameTimeMeasured += RecordUpdateTime;
        if (frameCountPrediction > 0)
            ReserveBufferCapacity(frameCountPrediction);
    }

    public void StopRecording() => FrameTimer.OnFrameTimeMeasured -= RecordUpdateTime;

    public void RecordUpdateTime(float frameTime) => FrameTimeMeasures.AddValue(frameTime);

    public void RecordFrame(double totalTime, double updateTime, double renderTime)
    {
        TotalTimes.AddValue((float)totalTime);
        ScriptTimes.AddValue((float)updateTime);
        RenderTimes.AddValue((float)renderTime);
    }

    public void ReserveBufferCapacity(int frameCount)
    {
        TotalTimes.Reserve(frameCount);
        ScriptTimes.Reserve(frameCount);
        RenderTimes.Reserve(frameCount);
        FrameTimeMeasures.Reserve(frameCount);
    }

    public void ClearRecording()
    {
        TotalTimes.Clear();
        ScriptTimes.Clear();
        RenderTimes.Clear();
        FrameTimeMeasures.Clear();
    }
}
