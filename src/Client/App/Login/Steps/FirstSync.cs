using Halvane;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Brings all that the player has.</summary>
public class FirstSync : LoginRequestTask
{
    protected override void SafeOnExecute()
    {
        HalvanePlatform.Instance.LeaveErrorReportingBreadcrumb("Requesting first Full Sync");
        Hub.App.Services.GetService<GameService>().Sync(
            Callbacks<int>(_ => HalvanePlatform.Instance.LeaveErrorReportingBreadcrumb("First Full Sync successful")),
            SyncLevel.Full, RequestTimeoutTolerance.REALLY_LONG, null, CallbackErrorHandling.Ignore);
    }

    protected override void Fail(GSError error)
    {
        HalvanePlatform.Instance.LeaveErrorReportingBreadcrumb($"First Full Sync failed, {error.Message}");
        base.Fail(error);
    }
}
