#nullable enable
using System;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.CameraController;

/// <summary>Lets the camera drift as if somebody held it.</summary>
public class CameraNoiseEffect : Effect
{
    /// <summary>Brings the sum of two octaves back to a height of 1.</summary>
    const float _fbmNorm = 4 / 3f;

    [Stored] bool _enablePositionNoise = true;
    [Stored] bool _enableRotationNoise = true;
    [Stored] float _positionFrequency = 0.2f;
    [Stored] float _rotationFrequency = 0.05f;
    [Stored] float _positionAmplitude;

    /// <summary>Degrees.</summary>
    [Stored] float _rotationAmplitude = 4;
    [Stored] Vector3 _positionScale = Vector3.One;
    [Stored] Vector3 _rotationScale = new(1, 0.2f, 1);
    [Stored] int _positionFractalLevel = 2;
    [Stored] int _rotationFractalLevel = 2;

    /// <summary>How far each of the six noises is: three of the place, three of the turn.</summary>
    float[]? _time;

    public override void UpdateFrame(FrameProvider frameProvider, ref EditableCameraFrame result)
    {
        if (_time == null)
        {
            _time = new float[6];
            for (var i = 0; i < _time.Length; i++)
                _time[i] = -10000 * Random.Shared.NextSingle();
        }

        if (_enablePositionNoise)
            result.Position += Next(0, _positionFrequency, _positionFractalLevel) * _positionScale * (_positionAmplitude * _fbmNorm);
        if (_enableRotationNoise)
            result.Rotation = Turns.FromDegrees(Next(3, _rotationFrequency, _rotationFractalLevel) * _rotationScale * (_rotationAmplitude * _fbmNorm));
    }

    static float Fbm(float x, int octaves)
    {
        var (sum, weight) = (0f, 0.5f);
        for (; octaves > 0; octaves--)
        {
            sum += weight * Perlin.Noise(new Vector3(x, 0, 0));
            weight /= 2;
            x *= 2;
        }

        return sum;
    }

    Vector3 Next(int first, float frequency, int octaves)
    {
        var noise = Vector3.Zero;
        for (var axis = 0; axis < 3; axis++)
        {
            _time![first + axis] += Clock.Delta * frequency;
            noise[axis] = Fbm(_time[first + axis], octaves);
        }

        return noise;
    }
}
