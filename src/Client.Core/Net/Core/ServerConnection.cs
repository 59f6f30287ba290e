using System;

namespace Vantro.Networking.Core;

/// <summary>The network stack of one server. Each session makes its own.</summary>
public abstract class ServerConnection : IDisposable
{
    readonly VantroHttpClient _httpClient;

    protected ServerConnection(ICoroutine host, string serializedRequestCacheName) => _httpClient = new VantroHttpClient(HttpClientConfig.Default,
        new VantroHttpClientTicker(host), new SerialisedRequestCache(serializedRequestCacheName));

    public GSServiceRegistry Services => Context.Api.Services;

    /// <summary>The latest that the server has told of each kind.</summary>
    public GSModelRegistry Models => Context.Api.Models;

    /// <inheritdoc cref="RequestDispatcher.IsAsking"/>
    public bool IsAsking => Context.Internals.ReqDispatch.IsAsking;

    /// <inheritdoc cref="RequestDispatcher.IsOrdering"/>
    public bool IsOrdering => Context.Internals.ReqDispatch.IsOrdering;

    /// <inheritdoc cref="RequestDispatcher.IsSilent"/>
    public bool IsSilent
    {
        set => Context.Internals.ReqDispatch.IsSilent = value;
    }

    public ServerContext.ProxySettings ProxyWebSockets
    {
        set => Context.ProxyWebSockets = value;
    }

    /// <summary>Sees each reply before it is read. Null for nobody.</summary>
    public IRequestAnalyser? Analyser
    {
        set => Context.Internals.ReqDispatch.Analyser = value;
    }

    protected ServerContext Context { get; } = new();

    protected IHttpClient HttpClient => _httpClient;

    public void QuitServices() => Context.Quit();

    public void KillAllNetworkRequests() => Context.KillAllNetworkRequests();

    public void ClearSerializedRequestCache() => _httpClient.ClearSerializedRequestCache();

    public void Dispose()
    {
        Context.Close();
        _httpClient.Dispose();
    }
}
