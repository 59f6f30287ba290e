using System;
using Vantro.Engine;
using Vantro.Engine.Input;

namespace Vantro.Client.UI;

/// <summary>
/// Lies over news that come, change and go by themselves. Their owner leaves them as they are while the player aims at them, and who was too late all the
/// same presses nothing, instead of what has taken their place.
/// </summary>
public sealed class SteadyNews : RaycastBlocker
{
    /// <summary>Seconds from the last movement to the press.</summary>
    const double Aiming = 0.6;

    /// <summary>Seconds in which a hand still means what it has seen before.</summary>
    const float Late = 0.6f;

    /// <summary>However long a frame takes, the player has seen nothing new meanwhile.</summary>
    const float LongestFrame = 0.1f;

    double _aimedUntil;
    float _lateFor;

    /// <summary>Whoever presses now means something that isn't there any more.</summary>
    public bool TakesPresses => RaycastTarget;

    /// <summary>A finger or the held button is on them, or the mouse has just moved there. One that only rests there aims at nothing.</summary>
    public bool IsAimedAt
    {
        get
        {
            foreach (var touch in Touches.All)
            {
                if (IsHit(touch.Position))
                    return true;
            }

            return Clock.UnscaledTime < _aimedUntil;
        }
    }

    /// <summary>They are another thing from now on, or gone.</summary>
    public void TakeLatePresses()
    {
        _lateFor = Late;
        RaycastTarget = true;
    }

    protected override void OnUpdate()
    {
        if (Mouse.Delta != default && IsHit(Mouse.Position))
            _aimedUntil = Clock.UnscaledTime + Aiming;
        if (RaycastTarget && (_lateFor -= Math.Min(Clock.UnscaledDelta, LongestFrame)) <= 0)
            RaycastTarget = false;
    }
}
