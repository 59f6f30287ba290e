using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.VFX;

/// <summary>Hides a ship behind its cloak. What can't wear one vanishes.</summary>
public class CloakFetchAndExecute : FetchMeshesAndExecute
{
    public const string CloakingKeyword = "SHIP_CLOAKING";

    static readonly int _f0Id = NameHash.Of("_F0");
    static readonly int _oneMinusEmissiveId = NameHash.Of("_OneMinusEmissive");
    static readonly int _fadeId = NameHash.Of("_Fade");
    static readonly int _fadeTransitionId = NameHash.Of("_FadeTransition");
    static readonly int _noiseVelocityId = NameHash.Of("_NoiseVelocity");
    static readonly int _gleamId = NameHash.Of("_Gleam");

    /// <summary>How much of the cloak there is, by the share of the time that is over.</summary>
    [Stored] Curve _animationCurve = new(Ease.InOutSine);

    [Stored] float _fadeTargetValue = 0.5f;
    [Stored] float _fadeTransitionTargetValue = 0.5f;
    [Stored] float _noiseVelocityTargetValue = 1;

    /// <summary>The light that runs along the edges.</summary>
    [Stored] Color _gleam = new(0.25f, 0.62f, 1);

    /// <summary>Seconds that the cloak takes.</summary>
    [Stored] float _fadeDuration = 1;

    /// <summary>Shaders that know the cloak.</summary>
    [Stored] string[] _targetShaders = [];

    /// <summary>What is cloaked, with the materials that it had before.</summary>
    readonly List<(Renderer Renderer, Material?[] Materials)> _renderers = new();
    readonly List<Renderer> _disabledRenderers = new();
    float _timer;

    /// <summary>The ship fades from now on.</summary>
    public void Activate() => _timer = 0;

    /// <summary>The ship has been hidden for a while.</summary>
    public void ActivateAtTheEnd()
    {
        _timer = _fadeDuration;
        PostProcessMeshes();
    }

    public void Deactivate() => Clear();

    protected override void PostProcessMeshes()
    {
        Clear();
        foreach (var renderer in _meshFilters.Where(mesh => mesh != null))
        {
            if (renderer.SharedMaterial != null && _targetShaders.Contains(renderer.SharedMaterial.Shader.Name))
            {
                _renderers.Add((renderer, renderer.SharedMaterials));
                foreach (var material in renderer.Materials)
                    if (material != null)
                        material.SetKeyword(CloakingKeyword, true);
            }
            else if (renderer.Enabled)
            {
                _disabledRenderers.Add(renderer);
                renderer.Enabled = false;
            }
        }

        ApplyProperties(Amount);
    }

    protected override void OnLateUpdate()
    {
        if (_renderers.Count == 0)
            return;

        _timer = Math.Min(_timer + Clock.Delta, _fadeDuration);
        ApplyProperties(Amount);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
        _timer = 0;
    }

    protected override void OnDestroyed() => Clear();

    /// <summary>How cloaked the ship is: 0 in full sight, 1 when hidden.</summary>
    float Amount => _timer >= _fadeDuration ? 1 : Math.Clamp(_animationCurve.At(_timer / _fadeDuration), 0, 1);

    void ApplyProperties(float amount)
    {
        foreach (var (renderer, _) in _renderers)
        {
            if (renderer == null)
                continue;

            var values = renderer.Values;
            values.SetFloat(_fadeId, float.Lerp(0.9f, _fadeTargetValue, amount));
            values.SetFloat(_fadeTransitionId, float.Lerp(0, _fadeTransitionTargetValue, amount));
            values.SetFloat(_f0Id, 1 - amount);
            values.SetFloat(_oneMinusEmissiveId, amount);
            values.SetColor(_gleamId, _gleam);
            values.SetFloat(_noiseVelocityId, amount >= 1 ? _noiseVelocityTargetValue : 0);
        }
    }

    void Clear()
    {
        // Ships that share their materials again are drawn together.
        foreach (var (renderer, materials) in _renderers)
            if (renderer != null)
                renderer.SharedMaterials = materials;
        foreach (var renderer in _disabledRenderers)
            if (renderer != null)
                renderer.Enabled = true;
        _renderers.Clear();
        _disabledRenderers.Clear();
    }
}
