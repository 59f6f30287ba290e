/*
 * Turns the scene's light along the line from the star to the origin and publishes its direction,
 * position, colour and the eye's adaptation as shader globals. OnUpdate looks for the star until
 * it has one, then does its work only when the star has moved or updates are forced.
 * LightAdaptation keeps its value between calls and moves it a step at a time, so the dimming
 * fades in and out over several updates.
 */
using System;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Universe;

/// <summary>Lets the scene's light shine from the star, and dims it while the player looks into it.</summary>
public class UniverseLightingRig : Behaviour
{
    static readonly int SunLightAdaptationId = NameHash.Of("_SunLightAdaptation");
    static readonly int SunDirectionId = NameHash.Of("_SunDirection");
    static readonly int SunPositionId = NameHash.Of("_SunPosition");
    static readonly int SunColorId = NameHash.Of("_SunColor");
    static readonly int ReflectionCubeId = NameHash.Of("_ReflectionCube");
    static readonly int ReflectionIntensityId = NameHash.Of("_ReflectionIntensity");

    [Stored] public bool LockLightToStar = true;
    [Stored] public float AdaptationConePower = 4;
    [Stored] public float AdaptationIntensity = 2;

    /// <summary>The most that it changes in an update.</summary>
    [Stored] public float AdaptationStep = 0.1f;
    [Stored] public float MinAdaptationIntensity = 0.5f;

    /// <summary>Updates also while the star stands still.</summary>
    [Stored] bool _forceUpdate;

    Light? _pixelLight;
    Star? _star;
    /// <summary>
    /// 1 is undimmed, and is what shaders get until camera, star and light are all there.
    /// </summary>
    float _currentLightAdaptation = 1;
    Vector3 _lastStarDirection;
    Vector3 _lastStarPosition;

    /// <summary>The share of the sun's light that is left to an eye that looks where the camera does.</summary>
    public float LightAdaptation()
    {
        var sky = CameraUtility.CurrentSkyCamera;
        if (sky == null || _star == null || _pixelLight == null)
            return _currentLightAdaptation;

        // In camera space, Z near 1 means that the light shines straight at the viewer. With the
        // default values and a star that isn't occluded, Z = 0.8 gives a glare of 0.41, a target
        // of 0.18 and an adaptation of 0.59. Full occlusion brings the target back to 1.
        var shine = Vector3.TransformNormal(_pixelLight.Transform.Forward, sky.WorldToCamera);
        var glare = MathF.Pow(Math.Clamp(shine.Z, 0, 1), AdaptationConePower);
        var target = Math.Clamp(1 - glare * AdaptationIntensity * (1 - _star.OcclusionFactor), 0, 1);
        // The step counts per call, not per second: from 1 down to 0.5 takes five calls at 0.1.
        _currentLightAdaptation = Vectors.MoveTowards(_currentLightAdaptation, float.Lerp(MinAdaptationIntensity, 1, target), AdaptationStep);
        return _currentLightAdaptation;
    }

    protected override void OnStarted() => _pixelLight = GetComponentInChildren<Light>();

    protected override void OnUpdate()
    {
        if (_star == null)
            _star = Scenes.FindWithTag(Star.StarTag)?.GetComponent<Star>();
        if (_star == null)
            return;

        var place = _star.Transform.Position;
        // From the star towards the origin: a star at (0, 0, 10) shines along (0, 0, -1).
        var direction = -Vectors.Unit(place);
        if (!_forceUpdate && direction == _lastStarDirection && place == _lastStarPosition)
            return;

        (_lastStarDirection, _lastStarPosition) = (direction, place);
        Shader.Globals.SetFloat(SunLightAdaptationId, LightAdaptation());
        if (_pixelLight != null)
        {
            if (LockLightToStar)
                _pixelLight.Transform.Rotation = Turns.Look(direction);
            // Points towards the sun, against the light's forward. It follows the light, so with
            // LockLightToStar off it can differ from the star's direction.
            Shader.Globals.SetVector(SunDirectionId, new Vector4(-_pixelLight.Transform.Forward, 0));
            Shader.Globals.SetVector(SunPositionId, new Vector4(_pixelLight.Transform.Position, 0));
            Shader.Globals.SetVector(SunColorId, _pixelLight.Color * _pixelLight.Intensity);
        }

        if (Surroundings.Sky != null)
        {
            Shader.Globals.SetTexture(ReflectionCubeId, Surroundings.Sky.Values.GetTexture("_Tex"));
            Shader.Globals.SetFloat(ReflectionIntensityId, 1);
        }
    }
}
