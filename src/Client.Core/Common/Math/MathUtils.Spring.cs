using System;

namespace Vantro.Client.Core;

public static partial class MathUtils
{
    /// <summary>What a soft-limited spring needs from frame to frame.</summary>
    public class SoftLimitedSpringData
    {
        public bool dragging;
        public float current;

        /// <summary>How far the drag wants to move in this frame.</summary>
        public float delta;
        public float softMin;
        public float hardMin;
        public float softMax;
        public float hardMax;
        public float velo;

        /// <summary>How quickly a drag beyond a soft limit loses its effect.</summary>
        public float boundsStrength = 2;

        /// <summary>Seconds, about, until the value is back.</summary>
        public float returnDuration = 0.2f;
    }

    public static float SoftLimitedSpring(SoftLimitedSpringData data) => data.current = SoftLimitedSpring(
        data.dragging, data.current, data.delta, data.softMin, data.hardMin, data.softMax, data.hardMax,
        ref data.velo, data.boundsStrength, data.returnDuration);

    /// <summary>
    /// A drag moves freely between the soft limits, ever less beyond them and never past the hard ones. Let go, the
    /// value glides back between the soft ones.
    /// </summary>
    public static float SoftLimitedSpring(
        bool dragging, float current, float delta, float softMin, float hardMin, float softMax, float hardMax,
        ref float velo, float boundsStrength, float returnDuration)
    {
        if (!dragging)
        {
            return current < softMin ? Vectors.SmoothDamp(current, softMin, ref velo, returnDuration, Clock.Delta)
                : current > softMax ? Vectors.SmoothDamp(current, softMax, ref velo, returnDuration, Clock.Delta)
                : current;
        }

        var move = delta;
        if (current + delta > softMax)
            move *= Damping(current, softMax, hardMax);
        if (current + delta < softMin)
            move *= Damping(current, softMin, hardMin);
        return Math.Clamp(current + move, hardMin, hardMax);

        float Damping(float value, float soft, float hard) =>
            soft == hard ? 1 : MathF.Pow(Math.Clamp(1 - (value - soft) / (hard - soft), 0, 1), boundsStrength);
    }
}
