using System;

namespace Vantro.Orvex.Login;

/// <summary>A step of the login that fails when its start throws, and tells the player so.</summary>
public abstract class ExceptionHandlingActionTask : LoginStep
{
    const int ExceptionCode = 500;

    protected abstract void SafeOnExecute();

    protected virtual void OnException(Exception e) => Login.ErrorHolder.SetNetworkFailureError(
        new GSError(ExceptionCode, e.Message, "", "", GSError.ErrorType.UNKNOWN, "", 0));

    protected sealed override void OnExecute()
    {
        try
        {
            SafeOnExecute();
        }
        catch (Exception e)
        {
            Debug.LogErrorFormat("Exception caught in {0} - message::`{1}` - stacktrace:`{2}`", GetType().Name, e.Message, e.StackTrace);
            OnException(e);
            EndAction(false);
        }
    }
}
