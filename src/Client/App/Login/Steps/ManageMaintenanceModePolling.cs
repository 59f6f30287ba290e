namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Asks the platform now and then whether the servers are open, or no more.</summary>
public class ManageMaintenanceModePolling : LoginStep
{
    [Stored] BlackboardParameter<bool> Poll = false;

    public override string Info => Poll.Value ? "Maintenance Polling ON" : "Maintenance Polling OFF";

    protected override void OnExecute()
    {
        if (Poll.Value && !Maintenance.Polling)
            Maintenance.StartPoll();
        else if (!Poll.Value && Maintenance.Polling)
            Maintenance.StopPoll();
        EndAction();
    }
}
