namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Tells the platform from now on that the player is there, and once on which machine.</summary>
public class BeginHeartbeatAndSendHWStats : ExceptionHandlingActionTask
{
    const int HeartbeatSeconds = 60;

    protected override void SafeOnExecute()
    {
        var accounts = OrvexApp.Service<AccountService>();
        accounts.StartHeartbeat(HeartbeatSeconds);
        accounts.SendHardwareStats(QualityManager.Instance.BundleVariant, NativeStatsWrapper.Instance.ExtraStats);
        EndAction();
    }
}
