namespace Vantro.Client.Core;

/// <summary>The server has had the request already, so only developers need to know.</summary>
public class DuplicateRequestErrorHandler : IGSErrorHandler
{
    public void OnGSError(GSError error)
    {
        PlatformLogger.Log(error);
        if (DeveloperTools.AreOn)
            UIManager.Instance.ShowTransientBox($"network_error_{error.Code}", "shared_common");
    }
}
