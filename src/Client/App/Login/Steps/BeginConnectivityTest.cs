namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Tests the connection again and again, from the first answer on.</summary>
public class BeginConnectivityTest : ExceptionHandlingActionTask
{
    protected override void SafeOnExecute()
    {
        ConnectivityManager.Instance.ConnectionTest(new CallbackContainer<ConnectivityService.ConnectivityReport>(
            _ => ConnectivityManager.Instance.StartConnectionTest(), null, CallbackErrorHandling.Ignore));
        EndAction();
    }
}
