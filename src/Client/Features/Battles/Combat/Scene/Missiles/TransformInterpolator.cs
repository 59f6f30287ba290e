/*
 * Moves a transform from a start to an end over time, one step a frame, and then reports to a
 * callback. Both public entry points call Begin once with the first positions and then start the
 * same Fly routine; they differ only in whether the ends are read anew each frame or stay fixed.
 * Subclasses give the shape of the way through PositionAt, while Fly keeps progress, speed and
 * rotation in its own locals.
 */
using System;
using System.Collections;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Base of the ways on which shots fly. A flight goes on whatever becomes of whoever started it, but ends with what it moves.</summary>
public abstract class TransformInterpolator : ITransformInterpolator
{
    public virtual void Interpolate(string trackingId, Transform transToInterpolate, Transform start, Transform end, float completionTime, Curve evalution,
        Action<string, Transform, float, object> finsihedCallback, object callbackData, float progress, float requiredEndProgress, float escapeEpsilon,
        bool alignRotationToTranslation)
    {
        Begin(start.Position, end.Position);
        // The ends are asked for anew each frame, so the flight follows a moving target. Once
        // either is gone the result is null, which ends the loop but still leads to the callback.
        Fly(() => start == null || end == null ? null : (start.Position, end.Position), trackingId, transToInterpolate, completionTime,
            evalution, finsihedCallback, callbackData, progress, requiredEndProgress, escapeEpsilon, alignRotationToTranslation).RunApart();
    }

    public virtual void InterpolateVector(string trackingId, Transform transToInterpolate, Vector3 start, Vector3 end, float completionTime, Curve evalution,
        Action<string, Transform, float, object> finsihedCallback, object callbackData, float progress, float requiredEndProgress, float escapeEpsilon,
        bool alignRotationToTranslation)
    {
        Begin(start, end);
        Fly(() => (start, end), trackingId, transToInterpolate, completionTime, evalution, finsihedCallback, callbackData, progress,
            requiredEndProgress, escapeEpsilon, alignRotationToTranslation).RunApart();
    }

    /// <summary>
    /// Runs before the first step, so a subclass can prepare here what its PositionAt needs.
    /// </summary>
    protected virtual void Begin(Vector3 start, Vector3 end)
    {
    }

    /// <summary>
    /// The share comes from the curve and isn't clamped by Fly, so it can lie outside 0 to 1 if the
    /// curve does.
    /// </summary>
    protected abstract Vector3 PositionAt(float share, Vector3 start, Vector3 end);

    /// <param name="ends">Null when one of them is gone.</param>
    IEnumerator Fly(Func<(Vector3 Start, Vector3 End)?> ends, string trackingId, Transform moved, float completionTime, Curve evalution,
        Action<string, Transform, float, object> finished, object callbackData, float progress, float requiredEndProgress, float escapeEpsilon, bool alignRotation)
    {
        var (last, speed) = (moved == null ? Vector3.Zero : moved.Position, 0f);
        while (progress < requiredEndProgress && moved != null && evalution != null && ends() is var (start, end))
        {
            last = moved.Position;
            // With an escapeEpsilon of 0.05 the jump to the end comes from a progress of 0.95 on,
            // provided that progress is still below requiredEndProgress, which the loop tests
            // first.
            if (progress >= 1 - escapeEpsilon)
            {
                moved.Position = end;
                break;
            }

            // A completionTime of 2 and a frame of 0.02 seconds add 0.01. The lower bound keeps a
            // time of zero from dividing by zero.
            progress += Clock.Delta / Math.Max(completionTime, 1e-3f);
            moved.Position = PositionAt(evalution.At(progress), start, end);
            var way = moved.Position - last;
            // A frame without elapsed time keeps the speed of the step before.
            speed = Clock.Delta > 0 ? way.Length() / Clock.Delta : speed;
            if (alignRotation && way != Vector3.Zero)
                moved.Rotation = Turns.Look(Vectors.Unit(way));
            yield return null;
        }

        // The last step only closes the gap: its speed would be wrong.
        if (moved != null)
            finished?.Invoke(trackingId, moved, speed, callbackData);
    }
}
