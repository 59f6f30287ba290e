using System.Collections.Generic;

namespace Vantro.Orvex.Navigation;

/// <summary>What was built for a star system. It sits on the object that holds all of it.</summary>
public class PopulatedSystemData : Behaviour
{
    [Stored(Optional = true)] SceneObject? _circleParent;

    public SystemVariationConfigCollection? VariationCollection;
    public SystemVariationSelectorConfig VariationConfig;

    PlanetScaler? _starScalar;

    /// <summary>Holds the circles of the orbits.</summary>
    public SceneObject? CircleParent => _circleParent;

    public long SystemId { get; set; } = -1;
    public NodeSystem? NodeSystem { get; set; }
    public List<SceneObject> SystemObjects { get; } = new();

    /// <summary>The planets that the zoom makes larger and smaller.</summary>
    public List<PlanetScaler> PlanetScalars { get; } = new();

    public Backdrop? Backdrop { get; set; }
    public SceneObject? StarPlanetObject => _starScalar?.Planet;
    public float StarPlanetPlatformScale => _starScalar?.PlatformScale ?? 1;

    public void SetStar(SceneObject star, float platformScale) => _starScalar = new PlanetScaler(star, platformScale);

    /// <summary>Ends all that was built.</summary>
    public void Clear()
    {
        foreach (var built in SystemObjects)
            Destroy(built);
        if (Backdrop != null)
            Destroy(Backdrop.SceneObject);

        SystemObjects.Clear();
        PlanetScalars.Clear();
        _starScalar = null;
        _circleParent = null;
        NodeSystem = null;
        Backdrop = null;
    }
}
