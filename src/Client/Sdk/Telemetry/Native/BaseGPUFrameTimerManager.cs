namespace Vantro.Client.Core;

/// <summary>Asks the drawing. Where no graphics card draws there is nothing to measure.</summary>
public class BaseGPUFrameTimerManager : AbstractGPUFrameTimerManager
{
    public override bool IsSupported => GraphicsDevice.Current?.FrameTime != null;

    public override double GetLastFrameTime() => GraphicsDevice.Current?.FrameTime ?? 0;
}
