/*
 * Requests the platform settings for the current endpoint and hands them on to the quality manager
 * and the game service before the step ends. A version that is no longer supported only puts an
 * error on the login's record: the other settings are still applied and the step ends as a
 * success, so the record has to be checked afterwards.
 */
namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Fetches the settings of this client, among them whether its version may still play.</summary>
public class GetPlatformConfig : LoginRequestTask
{
    protected override LoginSequence.LoginStage? ResumeStage => LoginSequence.LoginStage.LoadingEndpoints;

    protected override void SafeOnExecute() =>
        Settings.RequestPlatformSettings(EndpointHelper.Endpoint, Callbacks<PlatformConfig>(OnConfig), forceError: false);

    protected override void Fail(GSError? error)
    {
        Debug.LogErrorFormat("GetPlatformConfig:OnRequestError() Failed to get config {0}", error);
        base.Fail(error);
    }

    static void OnConfig(PlatformConfig config)
    {
        if (!config.UpdateConfig.IsCurrentVersionSupported(Versioning.GetGameVersion()))
            Login.ErrorHolder.SetUpdateRequiredError();
        QualityManager.Instance.SetQualityConfig(config.QualityConfig);
        GameService.SuspendSyncTimeout = config.NetworkConfig.FullSyncInterval;
        if (Hub.UI.LoadingManager != null)
            Hub.UI.LoadingManager.RaiseFrameRate();
    }
}
