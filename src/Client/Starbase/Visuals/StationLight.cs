using System.Numerics;
using Vantro.Engine;
using Vantro.Orvex.Universe;

namespace Vantro.Orvex.Starbase;

/// <summary>The light of one half of the station. Outside it comes from the star, and the planet throws some of it back.</summary>
public class StationLight : Behaviour
{
    /// <summary>How far away the planet counts as standing, for those whom it lights.</summary>
    const float PlanetDistance = 10_000;

    [Stored] Color _ambient = new(0.10f, 0.13f, 0.20f);
    [Stored] Color _planetLight = Color.Black;

    /// <summary>Who puts star and planet behind the station; null inside.</summary>
    [Stored(Optional = true)] BuildingBlockSpawner? _spawner;

    BuildingBlock? _star;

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
        if (_spawner != null)
            Hull.MirrorsSky = false;
    }

    protected override void OnUpdate()
    {
        if (_star != null || _spawner == null || !_spawner.IsLoadingFinished)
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
}
