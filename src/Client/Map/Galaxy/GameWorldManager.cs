using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Navigation;

/// <summary>The map's way to what is known of the galaxy.</summary>
public class GameWorldManager : MonoSingleton<GameWorldManager>
{
    CachedService<GameWorldService> _gameWorldServiceCache;

    public OptimisedGalaxy Galaxy => _gameWorldServiceCache.Service.Galaxy;
    public bool GalaxyLoaded => _gameWorldServiceCache.Service.GalaxyLoaded;
    public int GameWorldId => _gameWorldServiceCache.Service.GameWorldId;

    public bool IsHazardsFeatureDisabled() => _gameWorldServiceCache.Service.IsHazardsFeatureDisabled();

    public NodeSystem GetSolarSystem(long systemId) => _gameWorldServiceCache.Service.GetSolarSystem(systemId);

    public void LoadGalaxy(CallbackContainer<OptimisedGalaxy> callbacks, CallbackErrorHandling errorHandling) =>
        _gameWorldServiceCache.Service.LoadGalaxy(callbacks, errorHandling);

    public void LoadSolarSystem(long systemId, CallbackContainer<NodeSystem> callbacks, bool backgroundFetch, CallbackErrorHandling errorHandling) =>
        _gameWorldServiceCache.Service.LoadSolarSystem(systemId, callbacks, backgroundFetch, errorHandling);
}
