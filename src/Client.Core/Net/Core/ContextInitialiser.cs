namespace Vantro.Networking.Core;

/// <summary>Gives a server connection its parsers, services, model pools and events.</summary>
public interface ContextInitialiser
{
    void RegisterParsers(ServerContext context);
    void RegisterServices(ServerContext context);
    void RegisterModelPools(ServerContext context);
    void RegisterEvents(ServerContext context);
}
