/*
 * Draws drift from two noise sources, one for position and one for rotation, and puts it into the
 * frame passed by reference. Each source keeps its own state between calls and can be switched off
 * alone; a source that is off is not advanced.
 */
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>Lets the camera drift as if somebody held it.</summary>
public class CameraNoiseEffect : Effect
{
    [Stored] bool _enablePositionNoise = true;
    [Stored] bool _enableRotationNoise = true;
    [Stored] float _positionFrequency = 0.2f;
    [Stored] float _rotationFrequency = 0.05f;
    /// <summary>
    /// Starts at 0, so position noise moves nothing until this is set, although it is enabled.
    /// </summary>
    [Stored] float _positionAmplitude;

    /// <summary>Degrees that the view trembles to either side.</summary>
    [Stored] float _rotationAmplitude = 4;
    [Stored] Vector3 _positionScale = Vector3.One;
    /// <summary>
    /// Weighs the axes before the amplitude: with the defaults, noise of 1 on each axis gives 4,
    /// 0.8 and 4 degrees.
    /// </summary>
    [Stored] Vector3 _rotationScale = new(1, 0.2f, 1);
    [Stored] int _positionFractalLevel = 2;
    [Stored] int _rotationFractalLevel = 2;

    readonly NoiseDrift _position = new();
    readonly NoiseDrift _rotation = new();

    public override void UpdateFrame(FrameProvider? frameProvider, ref EditableCameraFrame result)
    {
        if (_enablePositionNoise)
            result.Position += _position.Next(_positionFrequency, _positionFractalLevel) * _positionScale * _positionAmplitude;
        if (_enableRotationNoise)
            result.Rotation = Turns.FromDegrees(_rotation.Next(_rotationFrequency, _rotationFractalLevel) * _rotationScale * _rotationAmplitude);
    }
}
