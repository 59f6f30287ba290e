using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Vantro.OrvexServer.Services;

/// <summary>Whose station lies at which mooring. Those of the system on view have a record for the map.</summary>
public class AllianceContainerService : GSService
{
    const float DefaultTickStep = 0.5f;
    const long NoSystem = -1;

    /// <summary>What stands at each mooring.</summary>
    readonly Dictionary<long, long> _allianceContainersCache = [];

    /// <summary>Each alliance's station, by the alliance's id.</summary>
    readonly Dictionary<long, AllianceStarbaseData> _allianceStarbaseDataCache = [];
    readonly HashSet<long> _removed = [];

    public AllianceContainerService(ServerContext ctx) : base(ctx)
    {
        _gateKeeper.Initialize(DefaultTickStep, (float)Clock.RealTime);
        ListenToPushes();
    }

    /// <summary>Names for each mooring its alliance, or -1.</summary>
    public Dictionary<long, long> Containers => _allianceContainersCache;

    SystemService SystemService => field ??= Services.GetRequiredService<SystemService>();
    GameWorldService GameWorldService => field ??= Services.GetRequiredService<GameWorldService>();
    AllianceServerService AllianceProfileService => field ??= Services.GetRequiredService<AllianceServerService>();
    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();

    /// <summary>Whose station lies at this place of the map; -1 for nobody's.</summary>
    public long GetAllianceStarbaseForContainerId(long id) => _allianceContainersCache.GetValueOrDefault(id, AllianceContainer.EmptyContainerId);

    public bool IsASBPresentAtPlanet(long planetId) => GetAllianceStarbaseForContainerId(planetId) != AllianceContainer.EmptyContainerId;

    /// <summary>Knows only stations of the system on view.</summary>
    public bool TryGetAllianceStarbaseData(long targetAllianceId, [NotNullWhen(true)] out AllianceStarbaseData? allianceStarbaseData) =>
        _allianceStarbaseDataCache.TryGetValue(targetAllianceId, out allianceStarbaseData);

    protected override void RegisterEvents(ServerContext ctx) => Models.RegisterModelListener<AllianceContainer>(OnContainers);

    protected override void UnregisterEvents(ServerContext ctx) => Models.UnregisterModelListener<AllianceContainer>(OnContainers);

    protected override void Tick()
    {
        if (_removed.Count == 0 || !_gateKeeper.CanPass((float)Clock.RealTime))
            return;

        // A station that has only moved within the system is still here.
        var gone = _removed.Where(alliance => !_allianceContainersCache.ContainsValue(alliance)).ToList();
        _removed.Clear();
        gone.ForEach(AllianceStarbaseEvents.TriggerAllianceStarbaseRemovedEvent);
    }

    /// <summary>Null for what is neither an alliance nor nobody.</summary>
    static long? Read(string? resident) => resident == AllianceContainer.EmptyContainerStringId ? AllianceContainer.EmptyContainerId
        : long.TryParse(resident, NumberStyles.Integer, CultureInfo.InvariantCulture, out var alliance) ? alliance : null;

    void ListenToPushes() => Services.GetService<RealtimeService>()?.RegisterDataByTargetListener("alliance_container:update", OnContainerPushed);

    /// <summary>All moorings of a system.</summary>
    void OnContainers(GSModel model)
    {
        if (model is not AllianceContainer { AllianceStarbases: { } containers } || SystemService.IsContentOutdated)
            return;

        var known = containers.Select(static container => (Id: container.Key, Alliance: Read(container.Value?.FirstOrDefault()))).Where(static container => container.Alliance != null).ToList();
        foreach (var (id, alliance) in known)
            Forget(id, alliance!.Value);
        _allianceContainersCache.Clear();
        _allianceStarbaseDataCache.Clear();
        foreach (var (id, alliance) in known)
            _allianceContainersCache[id] = alliance!.Value;
        UpdateAllianceStarbaseData();
    }

    void OnContainerPushed(RealtimeDataPayload payload)
    {
        if (string.IsNullOrEmpty(payload.Data) || !RealtimeJsonHelper.TryParseJsonData<PlayerContainer>(false, payload.Data, out var change))
            return;

        if (_allianceContainersCache.ContainsKey(change.PlanetID))
        {
            var alliance = Read(change.UserID) ?? AllianceContainer.EmptyContainerId;
            Forget(change.PlanetID, alliance);
            _allianceContainersCache[change.PlanetID] = alliance;
        }

        UpdateAllianceStarbaseData();
    }

    void Forget(long container, long next)
    {
        if (GetAllianceStarbaseForContainerId(container) is not AllianceContainer.EmptyContainerId and var left && left != next)
            _removed.Add(left);
    }

    void UpdateAllianceStarbaseData()
    {
        // Whoever starts anew within a system has none of its contents for a while.
        if (SystemService.ActiveSystemId is not NoSystem and var system
            && GameWorldService.GetSolarSystem(system) is { } contents && GameWorldService.GetGalaxyNode(system) is { } star)
        {
            foreach (var place in contents.CelestialObjects.Values)
                Describe(place.NodeData, star.GalaxyPosition);
        }

        SystemEvents.TriggerAllianceContainerUpdatedEvent(_allianceContainersCache);
    }

    void Describe(TreeNode place, Vector3 galaxyPosition)
    {
        if (GetAllianceStarbaseForContainerId(place.ID) is not AllianceContainer.EmptyContainerId and var alliance
            && place is { Coords: { } centre, ParsedAttributes.SlotsId: { } layout } && SpecService.GetPlanetSlots((int)layout) is { Count: > 0 } slots)
        {
            var position = new Vector3(centre.X + slots[0].X, 0, centre.Y + slots[0].Y);
            if (_allianceStarbaseDataCache.TryGetValue(alliance, out var known))
                known.Update(place.Address, place, position, galaxyPosition);
            else if (AllianceProfileService.GetAllianceProfile(alliance) is { } profile)
                _allianceStarbaseDataCache.Add(alliance, new AllianceStarbaseData(place.Address, place, position, galaxyPosition, profile));
        }
    }
}
