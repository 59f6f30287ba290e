using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Asks the platform now and then whether the servers are open, or no more.</summary>
public class ManageMaintenanceModePolling : ActionTask
{
    [Stored] BlackboardParameter<bool> Poll = false;

    public override string Info => Poll.Value ? "Maintenance Polling ON" : "Maintenance Polling OFF";

    protected override void OnExecute()
    {
        var maintenance = Hub.MaintenanceModeManager;
        if (Poll.Value && !maintenance.Polling)
            maintenance.StartPoll();
        else if (!Poll.Value && maintenance.Polling)
            maintenance.StopPoll();
        EndAction();
    }
}
