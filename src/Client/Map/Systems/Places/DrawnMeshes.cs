#nullable disable
using System.Collections.Generic;
using System.Numerics;
using Vantro.Engine;

namespace Vantro.Client.Core.Systems;

/// <summary>Meshes that are named anew in each frame, between <see cref="Begin"/> and <see cref="End"/>. What stays the same costs next to nothing.</summary>
sealed class DrawnMeshes(string name)
{
    readonly List<MeshRenderer> _renderers = new();
    SceneObject _holder;
    int _count;
    int _shown;

    public void Begin() => _count = 0;

    public void Draw(Mesh mesh, Material[] materials, Vector3 position, Quaternion rotation, Vector3 scale, int layer)
    {
        var renderer = Next();
        if (renderer.Mesh != mesh)
            renderer.Mesh = mesh;
        if (renderer.SharedMaterials != materials)
            renderer.SharedMaterials = materials;
        renderer.SceneObject.Layer = layer;
        renderer.Transform.LocalPosition = position;
        renderer.Transform.LocalRotation = rotation;
        renderer.Transform.LocalScale = scale;
    }

    public void End()
    {
        for (var i = _count; i < _shown; i++)
            _renderers[i].SceneObject.SetActive(false);
        _shown = _count;
    }

    public void Clear()
    {
        EngineObject.Destroy(_holder);
        _renderers.Clear();
        (_holder, _count, _shown) = (null, 0, 0);
    }

    MeshRenderer Next()
    {
        if (_holder == null)
        {
            Clear();
            _holder = new SceneObject(name);
        }

        if (_count == _renderers.Count)
        {
            var drawn = new SceneObject(name);
            drawn.Transform.SetParent(_holder.Transform, false);
            _renderers.Add(drawn.AddComponent<MeshRenderer>());
        }

        var next = _renderers[_count++];
        if (_count > _shown)
            next.SceneObject.SetActive(true);
        return next;
    }
}
