using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Counts what is alive while developers watch; otherwise nothing is known.</summary>
public static class InstantiationStats
{
    public static void GetKestraObjectsCountStats(out ObjectCountStats stats)
    {
        var kinds = LivingObjects.List().Where(static o => !o.IsDestroyed).CountBy(static o => o.GetType()).ToDictionary();
        stats = new ObjectCountStats
        {
            AllObjects = kinds.Values.Sum(), Materials = Of<Material>(), Textures = Of<Texture>(), Meshes = Of<Mesh>(), SceneObjects = Of<SceneObject>(),
            ScriptComponents = Of<Behaviour>(), AudioClips = Of<AudioClip>(), AssetBundle = Of<AssetBundle>(), Animator = Of<Animator>(),
            UiRenderers = Of<Graphic>(), UiTransforms = Of<RectTransform>(), Shader = Of<Shader>(), Sprite = Of<Sprite>(),
            ParticleSystem = Of<ParticleSystem>(), Camera = Of<Camera>()
        };

        int Of<T>() => kinds.GetValueOrDefault(typeof(T));
    }
}
