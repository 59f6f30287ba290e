namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>A step that asks a server, tells the player when it has to ask again, and puts a failure on the record of the login.</summary>
public abstract class LoginRequestTask : ExceptionHandlingActionTask
{
    /// <summary>Where the login goes on after a failure; null for the stage in which it happened.</summary>
    protected virtual LoginSequence.LoginStage? ResumeStage => null;

    /// <summary>Ends the step whatever comes back.</summary>
    protected CallbackContainer<T> Callbacks<T>(OnSuccess<T>? onSuccess = null)
    {
        var stage = Login.CurrentLoginStage;
        return new CallbackContainer<T>(
            result =>
            {
                onSuccess?.Invoke(result);
                EndAction();
            },
            error =>
            {
                // A lost session has sent the login back already, and there is nothing to tell.
                if (Login.CurrentLoginStage == stage)
                    Fail(error);
            },
            CallbackErrorHandling.Ignore, (current, max) => Login.UpdateLoginInfo(current, max));
    }

    protected virtual void Fail(GSError? error)
    {
        Login.ErrorHolder.SetNetworkFailureError(error, ResumeStage);
        EndAction(false);
    }

    protected override void OnStop()
    {
        if (Login != null)
            Login.UpdateLoginInfo(0, 0);
    }
}
