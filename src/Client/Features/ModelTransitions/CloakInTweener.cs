/*
 * Replaces materials whose shader is named in TargetShader by copies of one effect material, and
 * scales the brightness with the transition. Materials may arrive before the renderers, so they
 * are queued and replayed once Take has these. Tween stores the progress, and Apply writes the
 * brightness from it, both there and right after a material was replaced.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.Effects;

/// <summary>Shows the model as a figure of light that grows brighter.</summary>
public class CloakInTweener : MaterialTweener
{
    static readonly int MinBrightness = NameHash.Of("_MinCloakBrightness");
    static readonly int MaxBrightness = NameHash.Of("_MaxCloakBrightness");

    [Stored] Material _effectMaterial = null!;

    /// <summary>The names of the shaders that it takes the place of.</summary>
    [Stored] public string[] TargetShader = [];

    readonly List<Renderer> _renderers = new(2);
    readonly HashSet<Material> _queued = new();
    float _progress;

    public override void OnMaterialAdded(Material material)
    {
        if (_renderers.Count == 0)
        {
            _queued.Add(material);
            return;
        }

        foreach (var renderer in _renderers)
        {
            // The shader that the renderer has now decides, not the material passed in.
            if (renderer == null || renderer.SharedMaterial == null || Array.IndexOf(TargetShader, renderer.SharedMaterial.Shader.Name) < 0)
                continue;
            renderer.Material = new Material(_effectMaterial);
            Apply(renderer);
        }
    }

    public override void Tween(float progress)
    {
        _progress = progress;
        foreach (var renderer in _renderers)
            if (renderer != null)
                Apply(renderer);
    }

    public override void OnTransitionStateChange(TransitionState newState) =>
        GameEvents.SHIPMANAGEMENT_STATUS_SHIP_CLOAKING_SHOWING_UP.Post();

    public override void Reset() => _renderers.Clear();

    protected override void Take(RendererCollection rendererCollection)
    {
        _renderers.Clear();
        _renderers.AddRange(rendererCollection.Renderers);
        // The renderers must be listed by now, or each material would only go back into the queue.
        foreach (var material in _queued)
            OnMaterialAdded(material);
        _queued.Clear();
    }

    void Apply(Renderer renderer)
    {
        // Scaled from the effect material and not from the renderer's last value, so calls don't
        // add up: 2 at a share of 0.25 gives 0.5 each time.
        var share = AnimationCurve.At(_progress);
        renderer.Values.SetFloat(MinBrightness, _effectMaterial.Values.GetFloat(MinBrightness) * share);
        renderer.Values.SetFloat(MaxBrightness, _effectMaterial.Values.GetFloat(MaxBrightness) * share);
    }
}
