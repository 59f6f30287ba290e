namespace Vantro.Orvex.Login.ActionNodes;

public class SetNetworkNotAvailableError : LoginStep
{
    protected override void OnExecute()
    {
        if (Login != null)
            Login.ErrorHolder?.SetNetworkNotReachableError();
        EndAction();
    }
}
