namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Lets content come in while the player plays.</summary>
public class ResumeBackgroundAssetDownloading : ActionTask
{
    protected override void OnExecute()
    {
        Hub.AssetBundles.AssetBundleManager.AllowBackgroundDownloading = true;
        EndAction();
    }
}
