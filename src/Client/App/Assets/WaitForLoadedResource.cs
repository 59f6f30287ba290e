using System.Collections;

namespace Vantro.Client.AssetBundles;

public static class WaitForLoadedResource
{
    /// <summary>Ends when the asset is there or can't be had; ask the reference which.</summary>
    public static IEnumerator LoadAndWait(AssetBundleResource resource, object? loaderReference, bool bootStrapLoad)
    {
        resource.Load(null, loaderReference, bootStrapLoad);
        while (!resource.IsLoaded && resource.IsLoading)
        {
            Activity.Hasten();
            yield return null;
        }
    }
}
