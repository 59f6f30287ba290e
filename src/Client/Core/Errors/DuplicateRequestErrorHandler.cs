using Vantro.Networking.Core;

namespace Vantro.Client.Core;

/// <summary>The server has had the request already, so there is nothing to tell the player.</summary>
public class DuplicateRequestErrorHandler : IGSErrorHandler
{
    public void OnGSError(GSError error) => PlatformLogger.Log(error);
}
