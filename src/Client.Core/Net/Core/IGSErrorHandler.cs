namespace Vantro.Networking.Core;

/// <summary>Hears of every failed request, before its caller does.</summary>
public interface IGSErrorHandler
{
    void OnGSError(GSError error);
}
