/*
 * Writes the star's direction and colour into the values of each renderer below this object.
 * Renderers are gathered at start, or every frame if asked. OnUpdate repeats the writing until it
 * has succeeded once with a star present, and after that only when per-frame updates are on.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>Tells everything below it from where, and in which colour, the star shines on it.</summary>
public class StarLightDirectionUpdate : Behaviour
{
    /// <summary>All is lit alike, along the star's own forward axis.</summary>
    [Stored] bool _treatDirectional;
    [Stored] bool _gatherPerFrame;
    [Stored] bool _updatePerFrame;
    [Stored] public string LightVectorName = "_SunDirection";
    [Stored] public string LightColorName = "_SunColor";

    List<Renderer> _renderers = new();
    SceneObject? _starGO;
    StarLightProperties? _starProperties;
    bool _hasUpdatedOnce;

    public void Gather() => _renderers = GetComponentsInChildren<Renderer>(includeInactive: true);

    public void UpdatePropertyBlock()
    {
        // Used while no star is found, so that shaders still get a usable light.
        var (direction, color) = (-Vector3.UnitX, Color.White);
        // The star is looked up by tag only while none is held, and its properties are fetched
        // along with it.
        if (_starGO == null)
        {
            _starGO = Scenes.FindWithTag(Star.StarTag);
            _starProperties = _starGO == null ? null : _starGO.GetComponent<StarLightProperties>();
        }

        if (_starGO != null)
        {
            // One direction, from this object's position, serves all its renderers: a star at (10,
            // 0, 0) and this at (4, 0, 0) give (1, 0, 0).
            direction = _treatDirectional ? _starGO.Transform.Forward : Vectors.Unit(_starGO.Transform.Position - Transform.Position);
            if (_starProperties != null)
                color = _starProperties.SourceLight.Color * _starProperties.SourceLight.Intensity;
        }

        foreach (var renderer in _renderers)
        {
            if (renderer == null)
                continue;

            renderer.Values.SetVector(LightVectorName, new Vector4(direction, 0));
            renderer.Values.SetVector(LightColorName, color);
            // Stays false without a star or a living renderer, so OnUpdate tries again next frame.
            _hasUpdatedOnce = _starGO != null;
        }
    }

    /// <summary>The piece has got all that belongs to it by now.</summary>
    protected override void OnStarted() => Gather();

    protected override void OnUpdate()
    {
        if (_gatherPerFrame)
            Gather();
        if (_updatePerFrame || !_hasUpdatedOnce)
            UpdatePropertyBlock();
    }
}
