/*
 * Animates a beam by moving its two ends with the same routine at different times. InterpolateLine
 * puts both at the start and runs Sweep for the front at once, and for the tail after the front's
 * time and an extra delay. Only the tail's sweep carries the callback, so the beam counts as
 * finished when its tail is done.
 */
using System;
using System.Collections;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>The front of a beam runs to the target, and after a while its tail follows.</summary>
public class LaserbeamInterpolator
{
    const float EscapeEpsilon = 0.01f;

    /// <param name="missOffset">Added to all that isn't at the start.</param>
    public void InterpolateLine(string trackingId, Laserbeam line, Transform start, Transform end, Vector3 missOffset, float completionTime, float endDelayTime,
        Curve evalution, Action<string, Laserbeam, object> finsihedCallback, object callbackData)
    {
        line.SetPosition(0, start.Position);
        line.SetPosition(1, start.Position);
        Sweep(line, start, end, missOffset, 0, completionTime, 0, evalution, null).RunApart();
        // With a completion time of 0.5 and a delay of 0.3, the tail sets out after 0.8 seconds
        // and arrives at about 1.3.
        Sweep(line, start, end, missOffset, 1, completionTime, completionTime + endDelayTime, evalution,
            () => finsihedCallback?.Invoke(trackingId, line, callbackData)).RunApart();
    }

    static IEnumerator Sweep(Laserbeam beam, Transform start, Transform end, Vector3 missOffset, int index, float completionTime, float delay, Curve evalution, Action? finished)
    {
        if (delay > 0)
            yield return delay;

        var progress = 0f;
        // Both transforms are read anew in each frame, so the beam follows them as they move. If
        // one is gone the sweep stops early, and the callback still runs as long as the beam
        // exists.
        while (progress < 1 && evalution != null && beam != null && start != null && end != null)
        {
            if (progress >= 1 - EscapeEpsilon)
            {
                beam.SetPosition(index, end.Position + missOffset);
                break;
            }

            // The floor keeps a completion time of zero from dividing by zero.
            progress += Clock.Delta / Math.Max(completionTime, 1e-3f);
            var share = Math.Clamp(evalution.At(progress), 0, 1);
            // The offset grows with the share, so the beam still leaves from the start point: half
            // way, an offset of 100 counts as 50.
            beam.SetPosition(index, Vector3.Lerp(start.Position, end.Position, share) + missOffset * share);
            yield return null;
        }

        if (beam != null)
            finished?.Invoke();
    }
}
