using System.Collections.Generic;

namespace Vantro.Client.Effects;

/// <summary>Leads the colour of all that can be seen below it along a gradient. Copies go on sharing their material.</summary>
public class FX_ColorAnimator : Behaviour
{
    [Stored] Gradient _gradient = new(Color.White, Color.White);
    [Stored] string _colorName = "_Color";

    /// <summary>Changes the colour of particles only.</summary>
    [Stored] bool _useParticleMaterial;

    /// <summary>Seconds from the first colour to the last.</summary>
    [Stored] float _duration = 1;
    [Stored] bool _loop;

    readonly List<Renderer> _renderers = [];
    float _elapsed;

    protected override void OnStarted()
    {
        SceneObject.GetComponentsInChildren(_renderers);
        if (_useParticleMaterial)
            _renderers.RemoveAll(static renderer => renderer is not ParticleSystem);
    }

    protected override void OnUpdate()
    {
        // The last colour stays.
        if (_elapsed >= _duration && !_loop)
            return;

        var color = _gradient.At(_elapsed % _duration / _duration);
        var property = NameHash.Of(_colorName);
        foreach (var renderer in _renderers)
        {
            if (renderer != null)
                renderer.Values.SetColor(property, color);
        }

        _elapsed += Clock.Delta;
    }
}
