/*
 * Fetches the galaxy map and single solar systems from the game server and keeps the systems by
 * id. LoadSolarSystem answers from that store when it can; otherwise it sends a request, completes
 * the reply with radii from the navigation config, stores it, and only then tells the caller and
 * the listeners. The map itself stays with SpecService and is read from there each time. The game
 * world's id arrives separately, through the binary container that RegisterEvents signs up.
 */
using System.Collections.Generic;
using System.Runtime.Serialization;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Services;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>What the client knows of the galaxy: its map, and the solar systems that somebody asked for.</summary>
public partial class GameWorldService(ServerContext ctx) : GSService(ctx), IBinaryDataContainer<EntityGroup, Type>
{
    readonly Dictionary<long, NodeSystem> _stellarSystems = new();
    SpecService _specService;

    public int GameWorldId { get; private set; }
    public OptimisedGalaxy Galaxy => SpecService?.GetOptimisedGalaxyData();
    public bool GalaxyLoaded => Galaxy != null;
    /// <summary>
    /// One stored system is enough for true; this doesn't say that a particular system is loaded.
    /// </summary>
    public bool GalaxyAndSystemsLoaded => GalaxyLoaded && _stellarSystems.Count > 0;

    SpecService SpecService => _specService ??= Services.GetService<SpecService>();

    /// <summary>The server can take the map's hazards away.</summary>
    public bool IsHazardsFeatureDisabled() =>
        Services.GetService<PlatformSettingsService>()?.PlatformConfig?.FeaturesConfig?.HazardsFeatureDisabled == true;

    /// <summary>None when it wasn't loaded.</summary>
    public NodeSystem GetSolarSystem(long systemId) => _stellarSystems.GetValueOrDefault(systemId);

    public void LoadGalaxy(CallbackContainer<OptimisedGalaxy> callbacks, CallbackErrorHandling errorHandling)
    {
        var request = Dispatcher.GetFromGame(GameServerEndpoints.GALAXY_NODES_OPTIMISED);
        request.EtagConfigData = new EtagConfigData { CacheBody = true };
        // The lambda reads Galaxy when it is called and not when the request is made, so it can
        // see a map that came with the reply.
        Dispatch(request, callbacks, () => Galaxy, errorHandling: errorHandling);
    }

    /// <param name="backgroundFetch">Nobody else hears of it.</param>
    /// <param name="forceFetch">Asks the server also for a system that is known.</param>
    public void LoadSolarSystem(long systemId, CallbackContainer<NodeSystem> callbacks, bool backgroundFetch, CallbackErrorHandling errorHandling,
        bool forceFetch = false)
    {
        // A known system is answered at once and without a request, so the caller's OnSuccess runs
        // before this method returns.
        if (!forceFetch && GetSolarSystem(systemId) is { } known)
        {
            Announce(known);
            return;
        }

        var request = Dispatcher.PostToGame(GameServerEndpoints.GET_SYSTEM, SyncLevel.None, new SystemService.SystemRequest { SystemId = systemId });
        // Only success is replaced, by Take; errors and retries go straight to the caller's own
        // callbacks.
        Dispatch(request, new CallbackContainer<NodeSystem>(Take, callbacks.OnError, callbacks.OnRetry), Models.PopVolatileModel<NodeSystem>,
            errorHandling: errorHandling);

        void Take(NodeSystem system)
        {
            if (system == null)
            {
                // Somebody waits for one of the two answers.
                callbacks.OnError?.Invoke(new GSError { Message = $"The reply holds no system {systemId}.", Category = "", RequestUrl = request.RawPath });
                return;
            }

            var radii = SpecService.GetNavigationConfig();
            // The radii are written before the system is stored or announced, so whoever receives
            // it, or asks GetSystemRadius, finds them set.
            system.Radius = radii.SystemRadius;
            foreach (var planet in system.Planets.Values)
                planet.Radius = radii.PlanetRadius;
            // The indexer replaces an older entry, which a forced fetch relies on; Add would throw
            // there. Whoever holds the earlier NodeSystem keeps the old object.
            _stellarSystems[systemId] = system;
            Announce(system);
        }

        void Announce(NodeSystem system)
        {
            callbacks.OnSuccess?.Invoke(system);
            // The event carries only the id. As the system is already in the store, a listener can
            // get it with GetSolarSystem.
            if (!backgroundFetch)
                GameWorldEvents.TriggerSystemNodeLoadedEvent(systemId);
        }
    }

    public bool RequireDynamicTranslation(EntityGroup entityGroup, bool isPlayerData) => false;

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        // Groups of another type are passed over and leave the id as it was; it is 0 until the
        // first Gameworld group.
        if (entityGroup.Type == Type.Gameworld)
            GameWorldId = GameworldResponse.Parser.ParseFrom(entityGroup.Group).GameworldId;
    }

    public void HandleResponseData(Type type)
    {
    }

    protected override void RegisterEvents(ServerContext ctx) =>
        ((GameServerModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(this, Type.Gameworld);

    protected override void Reset(ServerContext ctx)
    {
        base.Reset(ctx);
        // GalaxyAndSystemsLoaded turns false here and stays so until a system is fetched again.
        _stellarSystems.Clear();
    }
}
