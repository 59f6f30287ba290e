using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.UI;

[NotBuilt]
public class GenericLoadAndShowUI : Behaviour
{
    public AssetBundleResource Resource { get; } = new();
    public CanvasController Controller => null;
    public bool IsLoaded => false;
    public bool InProgress => false;
    public bool HasFailedLoad => false;

    public bool IsOpen() => false;

    public void Load()
    {
    }

    public void LoadAndShow()
    {
    }

    public void PreInstantiate()
    {
    }

    public void Hide()
    {
    }

    public void ClearInternalState()
    {
    }

    public void SetContext(object dataContext)
    {
    }

    public void ReleaseDataContext()
    {
    }
}
