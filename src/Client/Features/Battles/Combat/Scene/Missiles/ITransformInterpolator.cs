using System;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Moves a shot along its way, a little in each frame, and tells once when it has ended.</summary>
public interface ITransformInterpolator
{
    /// <param name="completionTime">Seconds for the whole way.</param>
    /// <param name="evalution">The share of the way by the share of the time.</param>
    /// <param name="finsihedCallback">Is given the tracking id, what was moved, its last speed and the callback data.</param>
    /// <param name="progress">The share of the time at which it begins.</param>
    /// <param name="requiredEndProgress">And at which it ends.</param>
    /// <param name="escapeEpsilon">So near to the end it is put there.</param>
    void Interpolate(string trackingId, Transform transToInterpolate, Transform start, Transform end, float completionTime, Curve evalution,
        Action<string, Transform, float, object> finsihedCallback, object callbackData, float progress, float requiredEndProgress, float escapeEpsilon,
        bool alignRotationToTranslation);

    /// <inheritdoc cref="Interpolate"/>
    void InterpolateVector(string trackingId, Transform transToInterpolate, Vector3 start, Vector3 end, float completionTime, Curve evalution,
        Action<string, Transform, float, object> finsihedCallback, object callbackData, float progress, float requiredEndProgress, float escapeEpsilon,
        bool alignRotationToTranslation);
}
