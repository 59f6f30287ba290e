using System.Collections;

namespace Vantro.Client.Tools;

/// <summary>A model from a bundle, which no scene may name as its part.</summary>
public sealed class ModelStand : Behaviour
{
    [Stored] AssetBundleResource model = null!;

    protected override void OnStarted() => StartRoutine(Load());

    IEnumerator Load()
    {
        yield return WaitForLoadedResource.LoadAndWait(model, this, bootStrapLoad: true);
        if (model.LoadedResource is SceneObject template)
            Instantiate(template, Transform);
    }
}
