/*
 * Asks the game service for a full sync and leaves a breadcrumb at the request, the success and
 * the failure. Callbacks ends the step on success, while Fail adds its breadcrumb before the base
 * class records the error and ends the step.
 */
namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Brings all that the player has.</summary>
public class FirstSync : LoginRequestTask
{

    protected override void SafeOnExecute()
    {
        HalvanePlatform.LeaveErrorReportingBreadcrumb("Requesting first Full Sync");
        OrvexApp.Service<GameService>().Sync(
            Callbacks<int>(_ => HalvanePlatform.LeaveErrorReportingBreadcrumb("First Full Sync successful")),
            SyncLevel.Full, RequestTimeoutTolerance.REALLY_LONG, null, CallbackErrorHandling.Ignore);
    }

    protected override void Fail(GSError? error)
    {
        HalvanePlatform.LeaveErrorReportingBreadcrumb($"First Full Sync failed, {error?.Message}");
        base.Fail(error);
    }
}
