#nullable disable
using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.Core.Collections;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Universe;

namespace Vantro.Client.Core.Systems;

/// <summary>Puts the body of a planet below its entity, and a light of its own colour beside it.</summary>
public class BuildingBlockSpawnSystem : RuntimeSystem
{
    const float BodyScale = 6;

    /// <summary>Stands for planets without a look of their own.</summary>
    const int DefaultPlanet = -962907922;

    enum PlanetState
    {
        None = 0, BuildingBlockLoaded = 1, Done = 2
    }

    [Stored] float _ambientAdd = 2;
    [Stored] float _atmosphereAdd = 2;
    [Stored] Vector3 _planetOffset = new(0, -20, 0);
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _planetEntitySet;
    [Stored] Light _planetLightPrefab;

    readonly Dictionary<NavigationAbstractEntity, PlanetLight> _vfx = new();
    ObjectPool<Light> _pool;

    public override void Initialize()
    {
        _vfx.Clear();
        _pool = new ObjectPool<Light>(() => Instantiate(_planetLightPrefab), light => light.SceneObject.SetActive(true), light =>
        {
            if (light != null)
                light.SceneObject.SetActive(false);
        }, light =>
        {
            if (light != null)
                Destroy(light.SceneObject);
        });
    }

    public override void Update()
    {
        foreach (var entity in _planetEntitySet.AddedItems)
            Request((NavigationPlanetEntity)entity);
        foreach (var entity in _planetEntitySet.RemovedItems)
            Remove(entity);

        foreach (var entity in _planetEntitySet.Span)
            if (_vfx.TryGetValue(entity, out var planet) && planet.State != PlanetState.Done && planet.Definition.Resource.LoadedResource is SceneObject body && body != null)
                _vfx[entity] = Spawn(planet, body);
    }

    public override void Destroy()
    {
        foreach (var planet in _vfx.Values)
            Release(planet);
        _vfx.Clear();
        _pool?.Destroy();
    }

    void Request(NavigationPlanetEntity entity)
    {
        var lookup = Hub.AssetBundles.AssetLookup;
        var definition = entity.Data.Node.ParsedAttributes.VisualId is { } id ? lookup.FindDefinition<BuildingBlockDefinition>(id) : null;
        if (definition == null)
            definition = lookup.FindDefinition<BuildingBlockDefinition>(DefaultPlanet);
        if (definition == null)
            return;

        definition.Resource.Load<SceneObject>(entity.SceneObject);
        _vfx[entity] = new PlanetLight(entity, definition, null, null, PlanetState.None);
    }

    PlanetLight Spawn(PlanetLight planet, SceneObject template)
    {
        var body = Instantiate(template).GetComponent<BuildingBlock>();
        body.ImportParameters([], BuildingBlockState.SystemView);
        body.Transform.Position = planet.Entity.Transform.Position + _planetOffset;
        body.Transform.LocalScale = new Vector3(NavigationUtils.PlanetScale(planet.Entity.Data.Node) * planet.Entity.SharedSettings.PlanetScaleMultiplier * BodyScale);
        body.Transform.LocalRotation = Quaternion.Identity;
        return planet with { BuildingBlock = body, Light = LightFor(body), State = PlanetState.Done };
    }

    Light LightFor(BuildingBlock block)
    {
        if (block is not CelestialBody body)
            return null;

        body.atmosphereMultiplier += _atmosphereAdd;
        body.ambientIntensity += _ambientAdd;
        var light = _pool.Get();
        light.Transform.Position = body.Transform.Position;
        light.Color = body.atmosphereOuterColor;
        return light;
    }

    void Remove(NavigationAbstractEntity entity)
    {
        if (_vfx.Remove(entity, out var planet))
            Release(planet);
    }

    void Release(PlanetLight planet)
    {
        if (planet.Light != null)
            _pool.Release(planet.Light);
        if (planet.BuildingBlock != null)
            Destroy(planet.BuildingBlock.SceneObject);
    }

    readonly record struct PlanetLight(NavigationPlanetEntity Entity, BuildingBlockDefinition Definition, BuildingBlock BuildingBlock, Light Light, PlanetState State);
}
