using System;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Utils;

public partial class AssetLODStreaming
{
    /// <summary>Meshes of one model in several qualities have names that differ by this and one more character.</summary>
    const string QualityMark = "_QLT";

    const float FarthestShare = 0.01f;

    /// <summary>The share of the screen's height from which on the k-th of n levels is needed, the finest being the first.</summary>
    static float ShareFor(int k, int n) => MathF.Pow(1 - Math.Clamp(k / (float)n, 0, 1), 2.5f);

    void Place(int level, SceneObject template)
    {
        var mesh = Instantiate(template, _holder);
        mesh.Name = template.Name;
        mesh.Transform.LocalScale = Vector3.One;
        if (_spawnAtZero)
            mesh.Transform.LocalPosition = Vector3.Zero;
        GameObjectUtils.SetLayerRecursive(mesh, SceneObject.Layer);
        _meshes.Add(level, mesh);
        if (_rebindAnimator && GetComponent<Animator>() is { } animator)
            animator.RebindWrapper();
        OnLODLevelEndLoad.Raise(level, mesh);
        Refresh();
    }

    void Refresh()
    {
        // Materials may arrive before the first mesh, and after the model has gone.
        if (IsDestroyed || _meshes.Count == 0 && !LoadingCompleted)
            return;

        var finestReady = -1;
        for (var i = 0; i < _meshes.Count; i++)
        {
            if (TryShowMaterials(_meshes.Values[i]))
                finestReady = i;
        }

        // A coarser mesh stays until the finer one has its materials.
        if (LoadBehaviour == LoadBehaviourEnum.LODChain)
            ShowByDistance();
        else
            for (var i = 0; i < _meshes.Count; i++)
                _meshes.Values[i].SetActive(i == finestReady);

        TargetQualityReached |= LoadBehaviour == LoadBehaviourEnum.PlaceHolderOnly || Materials.TrueForAll(link => link.LoadedMaterials != null);
        if (finestReady < _meshes.Count - 1)
            return;

        AllMeshVisible = true;
        OnAssetsAreVisible.Raise();
    }

    /// <summary>False while some are still on their way.</summary>
    bool TryShowMaterials(SceneObject mesh)
    {
        var renderers = mesh.GetComponentsInChildren<Renderer>(true);
        var isReady = true;
        foreach (var renderer in renderers)
        {
            var name = renderer.SceneObject.Name;
            var mark = name.IndexOf(QualityMark, StringComparison.Ordinal);
            name = renderers.Count == 1 ? "" : mark < 0 ? name : name[..mark];

            // A mesh without a link brings its own.
            if (Materials.Find(link => link.MeshName == name) is { } link)
                isReady &= TryShowMaterials(renderer, link);
        }

        return isReady;
    }

    /// <summary>Each part has its full material, or the placeholder until that is there.</summary>
    bool TryShowMaterials(Renderer renderer, MeshQualityReferences.MaterialLink link)
    {
        var (full, light) = (link.LoadedMaterials ?? [], link.LoadedPlaceholderMaterials ?? []);
        var materials = Enumerable.Range(0, Math.Max(full.Length, light.Length))
            .Select(i => full.ElementAtOrDefault(i) is { IsDestroyed: false } material ? material : light.ElementAtOrDefault(i)).ToArray();
        renderer.Enabled = materials.Length > 0 && Array.TrueForAll(materials, material => material != null);
        if (!renderer.Enabled)
        {
            if (link.IsDone)
                Debug.LogErrorFormat("AssetLODStreaming::RefreshMeshAndMaterial - Mesh {0} has a invalid material, hiding mesh!", Name);
            return link.IsDone;
        }

        if (materials.SequenceEqual(renderer.SharedMaterials))
            return true;

        renderer.SharedMaterials = materials;
        foreach (var material in materials.OfType<Material>())
            OnMaterialLoadedCallback.Raise(renderer, material);
        return true;
    }

    void ShowByDistance()
    {
        var group = _holder.SceneObject.GetOrAddComponent<LodGroup>();
        var count = _meshes.Count;
        group.Levels = _meshes.Values.Reverse().Select((mesh, k) => new LodLevel
        {
            ScreenHeight = k == count - 1 ? FarthestShare : ShareFor(k + 1, count + 1),
            Renderers = mesh.GetComponentsInChildren<Renderer>(true).ToArray(),
        }).ToArray();
        if (count > 0 && group.Levels[^1].Renderers is { Length: > 0 } renderers)
            group.Size = renderers.Max(renderer => renderer.Bounds.Size.Y) / Math.Max(_holder.WorldScale.Y, float.Epsilon);
    }

    int LevelOnScreen()
    {
        var camera = Camera.Main;
        if (camera == null || _holder.SceneObject.GetComponent<LodGroup>() is not { } group)
            return 0;

        var share = group.ShareOf(camera);
        for (var k = 1; k < TargetLOD; k++)
        {
            if (share >= ShareFor(k, TargetLOD + 1))
                return TargetLOD + 1 - k;
        }

        return Math.Min(1, TargetLOD);
    }
}
