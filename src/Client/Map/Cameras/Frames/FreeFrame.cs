using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>The part of a frame that the HUD leaves free. Cameras show there what they are about, and slide along when the HUD comes or goes.</summary>
public sealed class FreeFrame
{
    /// <summary>How quickly it follows, as a rate each second.</summary>
    const float Pace = 6;

    Rect? _shown;

    /// <summary>Where it is in this frame, in shares of the screen.</summary>
    public Rect Follow(UIFrame frame)
    {
        var wanted = LabelObstacle.FreeOf(ScreenManager.GetUiFrameViewport(frame));
        var share = _shown == null ? 1 : Math.Min(1, Clock.UnscaledDelta * Pace);
        var shown = _shown ?? wanted;
        var min = Vector2.Lerp(shown.Min, wanted.Min, share);
        _shown = new Rect(min, Vector2.Lerp(shown.Max, wanted.Max, share) - min);
        return _shown.Value;
    }
}
