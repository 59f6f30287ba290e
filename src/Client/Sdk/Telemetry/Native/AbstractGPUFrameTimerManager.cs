namespace Vantro.Client.Core;

/// <summary>Measures how long the graphics card works on a frame. Without one in the scenes nobody does.</summary>
public abstract class AbstractGPUFrameTimerManager : Behaviour
{
    public static AbstractGPUFrameTimerManager? Instance { get; private set; }

    public abstract bool IsSupported { get; }

    /// <summary>The time of the last complete frame, in milliseconds.</summary>
    public abstract double GetLastFrameTime();

    protected override void OnCreated() => Instance = this;
}
