namespace Vantro.Networking.Core;

/// <summary>Fills the context of one server.</summary>
public interface ContextInitialiser
{
    void RegisterParsers(ServerContext context);
    void RegisterServices(ServerContext context);
    void RegisterModelPools(ServerContext context);
    void RegisterEvents(ServerContext context);
}
