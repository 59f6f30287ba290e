using System;
using System.Collections.Generic;

namespace Vantro.Client.Effects;

/// <summary>Moves one value of an effect's shaders from 0 to 1 each time it appears, or back.</summary>
public class ShaderTimeSlider : Behaviour
{
    [Stored] public string propertyName = "_BlowupSlider";

    /// <summary>Seconds that the slider runs.</summary>
    [Stored] public float duration = 1;
    [Stored] public bool inverse;

    List<Renderer> _renderers = new();
    float _elapsed;

    protected override void OnEnabled()
    {
        _elapsed = 0;
        Apply();
    }

    protected override void OnUpdate()
    {
        _elapsed += Clock.Delta;
        Apply();
    }

    void Apply()
    {
        if (_renderers.Count == 0)
            _renderers = GetComponentsInChildren<Renderer>(true);
        var share = Math.Clamp(_elapsed / duration, 0, 1);
        var property = NameHash.Of(propertyName);
        foreach (var renderer in _renderers)
            renderer.Values.SetFloat(property, inverse ? 1 - share : share);
    }
}
