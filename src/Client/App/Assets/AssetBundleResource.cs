using System;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.AssetBundles;

[NotBuilt]
public class AssetBundleResource
{
    public event Action<AssetBundleResource> LoadCompleted { add { } remove { } }
    public event Action<AssetBundleResource, string> LoadFailed { add { } remove { } }

    public string EditorGuid => "";
    public string ResourcePath => "";
    public bool IsEmpty => true;
    public bool IsLoading => false;
    public bool IsLoaded => false;
    public bool HasFailed => false;
    public bool LoadingInterupted => false;
    public float Progress => 0;
    public EngineObject LoadedObject => null;
    public ResourceLoadPriority PriorityOverride { set { } }

    public void Load(EngineObject owner)
    {
    }

    public void Release(bool clearMemory)
    {
    }
}
