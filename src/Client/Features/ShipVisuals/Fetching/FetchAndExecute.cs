using System;
using System.Collections.Generic;

namespace Vantro.Client.VFX;

/// <summary>Draws a ship's hull once more with a material of its own, for as long as it is enabled.</summary>
public abstract class FetchAndExecute : FetchMeshesAndExecute
{
    const string HullShader = "hull";

    [Stored] protected Material EffectMaterial;

    readonly List<DetailRenderer> _covers = [];

    protected override void PostProcessMeshes()
    {
        Clear();
        foreach (var mesh in _meshFilters)
        {
            var skins = Array.ConvertAll(mesh.SharedMaterials, skin => skin != null && skin.Shader.Name == HullShader ? EffectMaterial : null);
            if (Array.Exists(skins, static skin => skin != null) && ModelCover.Lay(mesh, skins) is { } cover)
                _covers.Add(cover);
        }
    }

    protected override void OnLateUpdate()
    {
        foreach (var cover in _covers)
        {
            if (cover != null)
                UpdateBlock(cover);
        }
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    /// <summary>What the material needs to know in each frame.</summary>
    protected abstract void UpdateBlock(DetailRenderer cover);

    void Clear()
    {
        foreach (var cover in _covers)
        {
            if (cover != null)
                Destroy(cover.SceneObject);
        }

        _covers.Clear();
    }
}
