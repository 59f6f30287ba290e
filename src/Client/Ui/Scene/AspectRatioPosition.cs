using System;
using System.Numerics;

namespace Vantro.Client.Core;

public abstract class AspectRatioBase : Behaviour
{
    const float MinRatio = 1.33333f;
    const float MaxRatio = 1.77777f;

    protected virtual float AspectRatio => (float)Screen.Width / Screen.Height;

    /// <summary>From 0 on a screen of 4:3 to 1 on one of 16:9.</summary>
    protected virtual float AspectRatioFactor => Math.Clamp((AspectRatio - MinRatio) / (MaxRatio - MinRatio), 0, 1);
}

/// <summary>Moves an object with the shape of the screen.</summary>
public class AspectRatioPosition : AspectRatioBase
{
    [Stored] Vector3 _minPosition;
    [Stored] Vector3 _maxPosition;

    protected override void OnUpdate() => Transform.Position = Vector3.Lerp(_minPosition, _maxPosition, AspectRatioFactor);
}
