using Vantro.Engine;

namespace Vantro.Orvex.Login.ActionNodes;

public class SetNetworkNotAvailableError : ActionTask
{
    protected override void OnExecute()
    {
        if (LoginSequence.Instance != null)
            LoginSequence.Instance.ErrorHolder?.SetNetworkNotReachableError();
        EndAction();
    }
}
