using System;
using System.Numerics;
using Vantro.Engine;

namespace Vantro.OrvexServer.Services;

/// <summary>How a fleet on its way between the stars is shown, and the tween that moves it.</summary>
public class FleetTweenState
{
    public Quaternion Rotation { get; set; } = Quaternion.Identity;
    public Vector3 Scale { get; set; } = Vector3.One;
    public Sequence TweenSequence { get; set; }

    /// <summary>As expected when the tween was made.</summary>
    public DateTime TweenArrivalTime { get; set; }

    /// <summary>In seconds.</summary>
    public float TweenDuration { get; set; }

    public void Reset()
    {
        Scale = Vector3.One;
        Rotation = Quaternion.Identity;
        TweenSequence = Tweens.Sequence();
        TweenSequence.UsesUnscaledTime = true;
    }
}
