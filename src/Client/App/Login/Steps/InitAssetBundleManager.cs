/*
 * Points the bundle manager at the content of this version and waits until it is initialized.
 * OnExecute starts the operation, OnUpdate polls it and ends the step, and OnStop lets go of it.
 * The address comes from the app config, from the stored preferences or from the endpoints and the
 * platform config, so those two have to be fetched earlier. A missing address or a failed
 * operation is recorded under LoadingAssets.
 */
using static Vantro.Orvex.Login.LoginSequence;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Learns which content there is for this version of the game.</summary>
public class InitAssetBundleManager : LoginStep
{
    public const string AssetBundleVersionOverrideKey = "_abVersionOverride";
    public const string AssetBundleUrlOverrideKey = "_abUrlOverride";

    AssetBundleLoadMasterIndexOperation? _initOp;

    static AssetBundleManager Manager => Hub.AssetBundles.AssetBundleManager;

    protected override void OnExecute()
    {
        // A manager that is already initialized is kept, and no second operation starts.
        if (AssetBundleManager.Initialized)
        {
            EndAction();
            return;
        }

        if (GetAssetbundleUrl() is not { Length: > 0 } url)
        {
            Debug.LogError("AssetBundle URL is NULL - check your endpoints configuration!");
            LoginSequence.Instance.ErrorHolder.SetLogicError(LoginError.LogicErrorTypes.AssetBundles_NullUrl, null, LoginStage.LoadingAssets);
            EndAction(false);
            return;
        }

        Manager.ResetInternals();
        Manager.SetSourceAssetBundleURL(url);
        LoadingProgress.Move(0.5f, "InitAssetBundleManager::InitializeAssetBundleManager");
        _initOp = Manager.Initialize();
        Manager.ActiveVariants = (AssetBundleVariants)QualityManager.Instance.BundleVariant;
    }

    protected override void OnUpdate()
    {
        if (AssetBundleManager.Initialized)
        {
            LoadingProgress.Move(1, "InitAssetBundleManager::OnUpdate");
            EndAction();
        }
        else if (_initOp is { HasError: true })
        {
            // The operation has only a text for its error, so it is wrapped in the type that the
            // ErrorHolder takes.
            var error = new GSError(0, _initOp.Error, "UNKNOWN", Manager.BaseDownloadingURL, GSError.ErrorType.UNKNOWN, "", 400);
            // Without room in the cache, the same failure is put down to the disk and not to the
            // network.
            if (BundleCache.HasRoom)
                LoginSequence.Instance.ErrorHolder.SetNetworkFailureError(error, LoginStage.LoadingAssets);
            else
                LoginSequence.Instance.ErrorHolder.SetLogicError(LoginError.LogicErrorTypes.AssetBundles_FullDisk, error, LoginStage.LoadingAssets);
            // Clears what the failed attempt has left, so that another run of the step begins
            // anew.
            Manager.ResetInternals();
            EndAction(false);
        }
    }

    protected override void OnStop() => _initOp = null;

    /// <summary>Where the content of this version lies, unless a developer names another version or another server.</summary>
    public static string AddressOf(string urlOverride, string versionOverride)
    {
        // Taken as it stands, without filling in version or platform, unlike the AssetUrlOverride
        // of the app config, which is a format.
        if (urlOverride != "")
            return urlOverride;

        // With the format "content/{0}/{1}", a version override of "7" and the platform name
        // "Android", the result is "content/7/Android". Without endpoints the format is empty and
        // so is the result, which OnExecute reports as a missing address.
        var version = versionOverride != "" ? versionOverride : Settings.PlatformConfig?.UpdateConfig.GetAssetBundleVersion(Versioning.GetGameVersion());
        return string.Format(Settings.PrimaryUrlConfig?.AssetBundleUrl ?? "", version, Utility.GetPlatformName());
    }

    /// <summary>A build may name its own server.</summary>
    static string GetAssetbundleUrl()
    {
        var version = Settings.PlatformConfig?.UpdateConfig.GetAssetBundleVersion(Versioning.GetGameVersion()) ?? "";
        Settings.UpdateCurrentlyUsedAssetbundleVersion(version);
        return Hub.Model.AppConfig.AssetUrlOverride is { Length: > 0 } url
            ? string.Format(url, version, Utility.GetPlatformName())
            : AddressOf(Preferences.GetText(AssetBundleUrlOverrideKey), Preferences.GetText(AssetBundleVersionOverrideKey));
    }
}
