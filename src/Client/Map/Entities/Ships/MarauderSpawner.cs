using System.Numerics;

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

    // Made without a routine: the pools switch what they have made off at once, which would end it.
    protected override void OnCreated()
    {
        if (!InVFX.IsEmpty)
            InVFX.Load(null, SceneObject, false);
        if (!OutVFX.IsEmpty)
            OutVFX.Load(null, SceneObject, false);
    }

    /// <summary>Nothing is seen before the effect has loaded.</summary>
    public void Spawn(State state, int layer)
    {
        var effect = (state == State.Out ? OutVFX : InVFX).LoadedResource;
        if (effect == null || Instantiate(effect) is not SceneObject copy)
            return;

        copy.Transform.Position = Transform.Position;
        copy.Transform.Rotation = Quaternion.Identity;
        GameObjectUtils.SetLayerRecursive(copy, layer);
    }
}
