/*
 * Gathers the renderers below it in a runtime set and writes the inverse of its alpha to each of
 * them every frame. Parts that the spawner adds later join the same set, which is emptied on
 * disabling.
 */
namespace Vantro.Client.Effects;

/// <summary>Dims an effect with all that is added to it. An animator says how much.</summary>
public class VFXAlpha : Behaviour
{
    /// <summary>
    /// VFXAlphaTransition writes this property too, so on a shared renderer the later write counts.
    /// Alpha 1 is stored as 0.
    /// </summary>
    internal static readonly int OneMinusAlpha = NameHash.Of("_OneMinusVFXAlpha");

    [Stored] RendererRuntimeSet _set;
    [Stored(Optional = true)] SubAssetSpawner? _spawner;
    [Stored] float _alpha = 1;

    /// <summary>Off, the effect stays as it is.</summary>
    [Stored] bool _updateEnabled;

    protected override void OnEnabled()
    {
        if (_spawner != null)
            Hear(ref _spawner.OnAssetSpawned, Add);
        _set.AddRenderers([.. GetComponentsInChildren<Renderer>(includeInactive: true)]);
    }

    protected override void OnDisabled()
    {
        _set.Clear();
    }

    protected override void OnUpdate()
    {
        if (!_updateEnabled)
            return;

        foreach (var renderer in _set.Items)
        {
            if (renderer != null)
                renderer.Values.SetFloat(OneMinusAlpha, 1 - _alpha);
        }
    }

    void Add(SubAssetSpawner spawner, SceneObject asset)
    {
        // Only assets hung directly below this object join.
        if (asset.Transform.Parent == Transform)
            _set.AddRenderers([.. asset.GetComponentsInChildren<Renderer>(includeInactive: true)]);
    }
}
