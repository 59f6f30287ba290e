#nullable disable
using Vantro.Networking.Core;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>A step that asks a server, tells the player when it has to ask again, and puts a failure on the record of the login.</summary>
public abstract class LoginRequestTask : ExceptionHandlingActionTask
{
    /// <summary>Where the login goes on after a failure; null for the stage in which it happened.</summary>
    protected virtual LoginSequence.LoginStage? ResumeStage => null;

    /// <summary>Ends the step whatever comes back.</summary>
    protected CallbackContainer<T> Callbacks<T>(OnSuccess<T> onSuccess = null)
    {
        var stage = LoginSequence.Instance.CurrentLoginStage;
        return new CallbackContainer<T>(
            result =>
            {
                onSuccess?.Invoke(result);
                EndAction();
            },
            error =>
            {
                // A lost session has sent the login back already, and there is nothing to tell.
                if (LoginSequence.Instance.CurrentLoginStage == stage)
                    Fail(error);
            },
            CallbackErrorHandling.Ignore, (current, max) => LoginSequence.Instance.UpdateLoginInfo(current, max));
    }

    protected virtual void Fail(GSError error)
    {
        LoginSequence.Instance.ErrorHolder.SetNetworkFailureError(error, ResumeStage);
        EndAction(false);
    }

    protected override void OnStop()
    {
        if (LoginSequence.Instance != null)
            LoginSequence.Instance.UpdateLoginInfo(0, 0);
    }
}
