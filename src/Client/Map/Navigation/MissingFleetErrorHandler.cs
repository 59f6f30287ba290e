namespace Vantro.Orvex.Navigation;

/// <summary>The client shows a fleet that the server doesn't know any more: it asks again what there is.</summary>
public class MissingFleetErrorHandler : IGSErrorHandler
{
    CachedService<SystemService> _systemServiceCache;

    public void OnGSError(GSError error)
    {
        PlatformLogger.Log(error);
        _systemServiceCache.Required.RefreshActiveSystem();
    }
}
