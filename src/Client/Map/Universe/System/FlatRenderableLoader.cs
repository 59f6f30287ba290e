using System;
using System.Numerics;

namespace Vantro.Client.Core.Systems;

/// <summary>Lays out flat pictures behind a scene, with objects that are made once.</summary>
public class FlatRenderableLoader : Behaviour
{
    const string Background = "Background";
    const string Midground = "Midground";
    const string Foreground = "Foreground";

    static readonly Lazy<Mesh> s_square = new(MakeSquare);

    /// <summary>What is shown.</summary>
    [Stored(Optional = true)] public FlatRenderableConfig? FlatRenderableConfig;
    [Stored] public RendererRuntimeSet BG;
    [Stored] public RendererRuntimeSet MG;
    [Stored] public RendererRuntimeSet FG;

    /// <summary>The most that any layout has, or more.</summary>
    [Stored] int _poolSize = 8;

    /// <summary>Active while there are pictures: what can be seen through them.</summary>
    [Stored] SceneObject _behind;

    FlatRenderable[] _pool = [];

    protected override void OnCreated()
    {
        _pool = new FlatRenderable[_poolSize];
        for (var i = 0; i < _pool.Length; i++)
        {
            var place = new SceneObject("flat") { Layer = SceneObject.Layer };
            place.Transform.SetParent(Transform, false);
            _pool[i] = place.AddComponent<FlatRenderable>();
            place.SetActive(false);
        }
    }

    /// <summary>Shows the bodies of a config; null shows nothing.</summary>
    public void Load(FlatRenderableConfig? config)
    {
        if (ReferenceEquals(config, FlatRenderableConfig))
            return;

        FlatRenderableConfig = config;
        Load();
    }

    public void Load()
    {
        Clear();
        if (FlatRenderableConfig == null)
            return;

        var config = FlatRenderableConfig;
        var next = 0;
        foreach (var layer in config.Layers)
        {
            var set = layer.Name switch { Background => BG, Midground => MG, Foreground => FG, _ => null };
            foreach (var item in layer.Items)
            {
                if (next == _pool.Length)
                {
                    Debug.LogError($"'{config.Name}' has more than {_pool.Length} pictures.", this);
                    return;
                }

                Show(_pool[next++], item, config);
                if (set != null)
                    set.Add(_pool[next - 1].MeshRenderer);
            }
        }

        _behind.SetActive(next > 0);
    }

    public void Unload() => Load(null);

    void Clear()
    {
        foreach (var place in _pool)
        {
            place.SceneObject.SetActive(false);
            (place.MeshRenderer.Mesh, place.MeshRenderer.SharedMaterial) = (null, null);
        }

        BG.Clear();
        MG.Clear();
        FG.Clear();
        _behind.SetActive(false);
    }

    static void Show(FlatRenderable place, FlatRenderableItem item, FlatRenderableConfig config)
    {
        var (transform, to) = (place.Transform, item.Transform);
        (transform.LocalPosition, transform.LocalRotation, transform.LocalScale) = (to.Position, to.Rotation, to.Scale);
        place.MeshRenderer.SharedMaterial = config.Materials[item.MaterialIndex];
        place.MeshRenderer.Mesh = config.Meshes.Length == 0 ? s_square.Value : config.Meshes[item.MeshIndex];
        place.SceneObject.SetActive(true);
    }

    static Mesh MakeSquare()
    {
        var mesh = new Mesh { Name = "flat" };
        foreach (var (x, z) in new[] { (-1, -1), (1, -1), (1, 1), (-1, 1) })
        {
            mesh.Positions.Add(new Vector3(x, 0, z));
            mesh.Uv[0].Add(new Vector4(x, z, 0, 0));
        }

        mesh.Triangles.AddRange([0, 1, 2, 2, 3, 0]);
        mesh.Apply();
        return mesh;
    }
}
