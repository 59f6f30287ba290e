namespace Vantro.Networking.Core;

public delegate void OnRequestComplete(HttpResponse response);

/// <summary>Sends requests and calls back on the main thread, in the order in which they came, also when they failed.</summary>
public interface IHttpClient
{
    /// <summary>Ends every request without calling back.</summary>
    void Reset();

    void ExecuteRequest(HttpRequest request, OnRequestComplete callback, bool ignoreOldRequests);

    /// <summary>When false, requests that were not sent yet fail.</summary>
    bool AllowRequests { get; set; }
}

public interface IHttpClientCache
{
    /// <summary>Whoever can't read a reply says so, or the server would answer "not modified" to the damaged copy for ever.</summary>
    void ForgetCachedResponse(HttpRequest request);

    void ClearSerializedRequestCache();
}
