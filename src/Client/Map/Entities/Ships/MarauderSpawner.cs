using System.Numerics;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>Shows how hostile ones come and go, at its own place.</summary>
public class MarauderSpawner : Behaviour
{
    public enum State
    {
        In = 0, Out = 1
    }

    [Stored] public AssetBundleResource InVFX = new();
    [Stored] public AssetBundleResource OutVFX = new();

    EngineObject _inVFXObj;
    EngineObject _outVFXObj;

    protected override void OnCreated()
    {
        if (!InVFX.IsEmpty)
            InVFX.GetLoadedResource<EngineObject>(this, loaded => _inVFXObj = loaded, null, SceneObject);
        if (!OutVFX.IsEmpty)
            OutVFX.GetLoadedResource<EngineObject>(this, loaded => _outVFXObj = loaded, null, SceneObject);
    }

    /// <summary>Nothing is seen before the effect has loaded.</summary>
    public void Spawn(State state, int layer)
    {
        var effect = state == State.Out ? _outVFXObj : _inVFXObj;
        if (effect == null || Instantiate(effect) is not SceneObject copy)
            return;

        copy.Transform.Position = Transform.Position;
        copy.Transform.Rotation = Quaternion.Identity;
        GameObjectUtils.SetLayerRecursive(copy, layer);
    }
}
