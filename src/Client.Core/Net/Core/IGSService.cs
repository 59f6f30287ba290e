namespace Vantro.Networking.Core;

public interface IGSService
{
    bool IncrementalJsonParsing { get; }
    bool IsStopped { get; }
    bool IsApplicationPaused { get; }
}

/// <summary>The side of a service that its server context drives.</summary>
public interface IGSServiceInternal
{
    bool UsingThisContext(ServerContext ctx);
    void UnregisterEventsInternal(ServerContext serverContext);
    void RegisterEventsInternal(ServerContext serverContext);
    void OnApplicationQuitInternal();
    void OnApplicationPauseInternal(bool paused);
}
