namespace Vantro.Client.RuntimeSystem.Variables;

/// <summary>Makes a component known to whoever reads a variable that lies in an asset bundle.</summary>
public class AssignAssetBundleEngineRuntimeVariable : Behaviour
{
    [Stored] public Component Component;
    [Stored] public AssetBundleResource AssetBundleVariable = null!;

    /// <summary>Keeps the variable loaded for as long as this lives.</summary>
    EngineRuntimeVariable? _hardReference;

    protected override void OnCreated() => AssetBundleVariable.GetLoadedResource<EngineRuntimeVariable>(Hub.CoroutineMonoBehaviour, Assign, null, this);

    protected override void OnDestroyed() => Hub.AssetBundles.AssetBundleManager.ReleaseAssetsOf(this);

    void Assign(EngineRuntimeVariable variable)
    {
        _hardReference = variable;
        _hardReference.Value = Component.GetComponent(variable.GetElementType());
    }
}
