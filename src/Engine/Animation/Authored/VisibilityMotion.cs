using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>One way to show and one to hide, picked by the entry and the exit point.</summary>
public sealed class VisibilityMotion
{
    [Stored] public Motion Motion = Motion.Fade;

    /// <summary>Seconds to show; hiding takes two thirds of it.</summary>
    [Stored] public float Time = 0.16f;

    /// <summary>Units that a slide covers.</summary>
    [Stored] public float Distance = 80;

    /// <summary>Plays in place of the motion when shown.</summary>
    [Stored] public AnimationClip? Show;

    /// <summary>Plays in place of the motion when hidden.</summary>
    [Stored] public AnimationClip? Hide;

    /// <summary>Audio events with which it comes and goes; empty for silence.</summary>
    [Stored] public string ShowSound = "";

    [Stored] public string HideSound = "";

    internal float HideTime => Time * 2 / 3;

    /// <summary>What it looks like at the far end of the way.</summary>
    internal IEnumerable<(string Property, AnimationValue Value)> Away()
    {
        if (Motion.HasFlag(Motion.Fade))
        {
            yield return ("opacity", 0);
        }

        var side = new Vector2(
            (Motion.HasFlag(Motion.Right) ? 1 : 0) - (Motion.HasFlag(Motion.Left) ? 1 : 0),
            (Motion.HasFlag(Motion.Top) ? 1 : 0) - (Motion.HasFlag(Motion.Bottom) ? 1 : 0));
        if (side != default)
        {
            yield return ("offset", side * Distance);
        }

        if (Motion.HasFlag(Motion.Scale))
        {
            yield return ("scale", new Vector3(0.92f));
        }
    }
}
