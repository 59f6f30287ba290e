/*
 * Raises a static event on each update with the seconds of real time since the last one.
 */
namespace Vantro.Client.Core;

/// <summary>Tells the real time between two frames.</summary>
public class FrameTimer : Behaviour
{
    public static HubEvent<float> OnFrameTimeMeasured;

    float timeLastFrame;

    /// <summary>
    /// Taken anew on enabling, so that a disabled spell isn't reported as one long frame.
    /// </summary>
    protected override void OnEnabled() => timeLastFrame = (float)Clock.RealTime;

    protected override void OnUpdate()
    {
        var now = (float)Clock.RealTime;
        OnFrameTimeMeasured.Raise(now - timeLastFrame);
        timeLastFrame = now;
    }
}
