/*
 * Passes calls on to the ConnectivityService, so that callers needn't look it up. The calls go
 * through Required, so the service has to be registered by then; repeated tests are asked for 10
 * seconds apart.
 */
namespace Vantro.Client.Core;

/// <summary>The way to the tests of the connection.</summary>
public class ConnectivityManager : MonoSingleton<ConnectivityManager>
{
    const int SecondsBetweenTests = 10;

    CachedService<ConnectivityService> _cachedService;

    public void ConnectionTest(CallbackContainer<ConnectivityService.ConnectivityReport> callbacks) => _cachedService.Required.ConnectionTest(callbacks);
    public void StartConnectionTest() => _cachedService.Required.StartConnectionTest(SecondsBetweenTests);
    public void ResetReportStatus() => _cachedService.Required.ResetReportStatus();
    public ConnectivityService.ConnectivityReport GetLastConnectivityReport() => _cachedService.Required.GetLastConnectivityReport();
}
