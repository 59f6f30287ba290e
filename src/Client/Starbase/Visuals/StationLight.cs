using System;
using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>The light of one half of the station. Outside it comes from the star, and the planet throws some of it back.</summary>
public class StationLight : Behaviour
{
    /// <summary>How far away the planet counts as standing, for those whom it lights.</summary>
    const float PlanetDistance = 10_000;

    /// <summary>How near to the star one has to look, and how much of its light is gone then.</summary>
    const float AdaptationConePower = 4;
    const float AdaptationIntensity = 2;
    const float MinAdaptationIntensity = 0.5f;

    /// <summary>How much of the light comes or goes in a second.</summary>
    const float AdaptationSpeed = 6;

    static readonly int AdaptationId = NameHash.Of("_SunLightAdaptation");

    [Stored] Color _ambient = new(0.10f, 0.13f, 0.20f);
    [Stored] Color _planetLight = Color.Black;

    /// <summary>Who puts star and planet behind the station; null inside.</summary>
    [Stored(Optional = true)] BuildingBlockSpawner? _spawner;

    Star? _star;

    /// <summary>What is left of the sun's light to an eye that looks into it.</summary>
    float _adaptation = 1;

    protected override void OnEnabled()
    {
        Surroundings.AmbientLight = _ambient;
        Shader.Globals.SetColor("_WorldLight", _planetLight);
        Shader.Globals.SetVector("_World", new Vector4(0, -PlanetDistance, 0, PlanetDistance / 2));
        Hull.MirrorsSky = _spawner != null;
        _star = null;
    }

    protected override void OnDisabled()
    {
        if (_spawner == null)
            return;

        Hull.MirrorsSky = false;
        Shader.Globals.SetFloat(AdaptationId, _adaptation = 1);
    }

    protected override void OnUpdate()
    {
        if (_star != null)
        {
            Adapt(_star!);
            return;
        }

        if (_spawner == null || !_spawner.IsLoadingFinished)
            return;

        _star = _spawner!.GetComponentInChildren<Star>();
        if (_star != null)
            Transform.Rotation = Turns.Look(-_star.Transform.Position);
        foreach (var block in _spawner!.GetComponentsInChildren<BuildingBlock>())
        {
            if (block is Star or Backdrop)
                continue;
            var way = block.Transform.Position;
            var size = block.Transform.LocalToWorld.M11;
            Shader.Globals.SetVector("_World", new Vector4(Vectors.Unit(way) * PlanetDistance, PlanetDistance * size / way.Length()));
        }
    }

    /// <summary>Whoever looks into the star sees less of what it shines on, unless something stands before it.</summary>
    void Adapt(Star star)
    {
        var camera = CameraUtility.CurrentSkyCamera;
        if (camera == null)
            return;

        var glare = MathF.Pow(Math.Clamp(-Vector3.Dot(camera.Transform.Forward, Transform.Forward), 0, 1), AdaptationConePower) * AdaptationIntensity * (1 - star.OcclusionFactor);
        var target = float.Lerp(MinAdaptationIntensity, 1, Math.Clamp(1 - glare, 0, 1));
        var step = AdaptationSpeed * Clock.UnscaledDelta;
        _adaptation += Math.Clamp(target - _adaptation, -step, step);
        Shader.Globals.SetFloat(AdaptationId, _adaptation);
    }
}
