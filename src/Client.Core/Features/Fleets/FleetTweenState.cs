using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.OrvexServer.Services;

/// <summary>How a fleet on its way between the stars is turned and stretched, and the tween that moves it.</summary>
public class FleetTweenState
{
    public Quaternion Rotation { get; set; } = Quaternion.Identity;
    public Vector3 Scale { get; set; } = Vector3.One;
    public Sequence? TweenSequence { get; private set; }

    /// <summary>What the tween moves, in place of the clock.</summary>
    public List<CourseSection> Legs { get; } = new();

    /// <summary>The arrival that was expected when the tween was made.</summary>
    public DateTime TweenArrivalTime { get; set; }

    /// <summary>Seconds that the fleet takes to get there.</summary>
    public float TweenDuration { get; set; }

    [MemberNotNull(nameof(TweenSequence))]
    public void Reset()
    {
        Kill();
        Scale = Vector3.One;
        Rotation = Quaternion.Identity;
        TweenSequence = Tweens.Sequence();
        TweenSequence.UsesUnscaledTime = true;
    }

    /// <summary>The clock moves the fleet on.</summary>
    public void Kill()
    {
        TweenSequence?.Kill();
        TweenSequence = null;
        Legs.ForEach(static leg => leg.IsTweened = false);
        Legs.Clear();
    }
}
