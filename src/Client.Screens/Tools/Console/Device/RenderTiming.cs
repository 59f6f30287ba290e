using System;

namespace Vantro.Client.Tools;

/// <summary>Tells after each frame how long the graphics card worked on the last one that is complete. The first frames, which are always slow, don't count.</summary>
public class RenderTiming : Behaviour
{
    const int TargetFrameRate = 60;

    static int recordIndex;

    /// <summary>Tells how many milliseconds drawing took; 0 where nothing can measure it.</summary>
    public static event Action<float>? OnGPUTimeMeasured;

    public static bool WarmedUp => recordIndex > TargetFrameRate;

    /// <summary>Seconds that the last frame took.</summary>
    public static double deltaTime => AbstractGPUFrameTimerManager.Instance is var timer && timer != null ? timer.GetLastFrameTime() / 1000 : 0;

    /// <summary>Begins to measure anew.</summary>
    public static void Init() => recordIndex = 0;

    protected override void OnLateUpdate()
    {
        if (WarmedUp)
            OnGPUTimeMeasured?.Raise((float)(deltaTime * 1000));
        recordIndex++;
    }
}
