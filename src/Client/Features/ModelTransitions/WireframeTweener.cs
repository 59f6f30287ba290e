using System;
using System.Collections.Generic;

namespace Vantro.Client.Effects;

/// <summary>Shows the model as a drawing of its edges.</summary>
public class WireframeTweener : MaterialTweener
{
    static readonly int Fade = NameHash.Of("_Fade");

    /// <summary>The names of the shaders that it takes the place of. What has another one isn't shown.</summary>
    [Stored] public string[] TargetShader = [];
    [Stored] public string ReplacementShader = "";

    readonly List<Renderer> _renderers = new();
    readonly HashSet<Material> _queued = new();
    Material? _replacement;

    public WireframeTweener() => TargetLod = 0;

    public override void OnMaterialAdded(Material material)
    {
        if (_renderers.Count == 0)
        {
            if (material != null)
                _queued.Add(material);
            return;
        }

        foreach (var renderer in _renderers)
        {
            if (renderer == null || renderer.SharedMaterial == null || renderer.SharedMaterial == _replacement)
                continue;
            if (Array.IndexOf(TargetShader, renderer.SharedMaterial.Shader.Name) >= 0)
                renderer.SharedMaterial = _replacement;
            else
                renderer.Enabled = false;
        }
    }

    public override void Tween(float progress) => _replacement.OrNull()?.Values.SetFloat(Fade, AnimationCurve.At(progress));

    public override void Reset()
    {
        _replacement.OrNull()?.Values.SetFloat(Fade, 0);
        _renderers.Clear();
    }

    protected override void Take(RendererCollection rendererCollection)
    {
        if (_renderers.Count > 0 || rendererCollection.Renderers.Length == 0)
            return;

        if (_replacement == null)
            _replacement = new Material(Shader.Find(ReplacementShader)!);
        _replacement.Values.SetFloat(Fade, 0);
        _renderers.AddRange(rendererCollection.Renderers);
        foreach (var renderer in _renderers)
            renderer.SceneObject.GetOrAddComponent<BarycentricCoords>();
        foreach (var material in _queued)
            OnMaterialAdded(material);
        _queued.Clear();
    }
}
