using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>The territories that alliances fight for: what there is, whose they are, and what the player's alliance can do there.</summary>
public partial class TerritoryCaptureService : GSService
{
    static readonly Type[] RecordTypes =
    [
        Type.TerritoryStaticData, Type.TerritoryOwner, Type.TerritoryAllOwners, Type.TerritoryAllTakeovers, Type.TerritoryTakeover, Type.TerritoryTakeoverCanJoin, Type.TerritoryActiveServices,
        Type.TerritoryServiceSlots, Type.TerritoryAllianceSlots, Type.TerritoryCanActivateService
    ];

    readonly TerritoryCaptureEventsContainer _eventContainer = new();
    readonly TerritoryCaptureDataContainer _dataContainer;

    public TerritoryCaptureService(ServerContext ctx) : base(ctx)
    {
        _dataContainer = new TerritoryCaptureDataContainer(_eventContainer, Services.GetRequiredService<BuffService>(), Services.GetRequiredService<ResourcesService>(),
            Services.GetRequiredService<SpecService>(), Services.GetRequiredService<InventoryService>(), Services.GetRequiredService<AllianceServerService>());
        ListenToPushes();
    }

    public bool TerritoriesLoaded => _dataContainer.TerritoriesLoaded;

    UserProfileService? UserProfileService => field ??= Services.GetService<UserProfileService>();

    public bool IsSystemInTerritory(long systemId) => TryGetTerritoryForSystem(systemId, out _);
    public bool TryGetTerritoryForSystem(long systemId, [NotNullWhen(true)] out Territory? territory) => _dataContainer.TryGetTerritoryForSystem(systemId, out territory);
    public bool TryGetAllTerritories([NotNull] ref List<Territory>? territories) => _dataContainer.TryGetAllTerritories(ref territories);
    public bool TryGetTerritory(long id, [NotNullWhen(true)] out Territory? territory) => _dataContainer.TryGetTerritory(id, out territory);
    public bool TryGetTerritoryTakeoverData(long territoryId, [NotNullWhen(true)] out TerritoryTakeover? takeover) => _dataContainer.TryGetTerritoryTakeoverData(territoryId, out takeover);
    public bool TryGetTerritoryOwnerData(long territoryId, [NotNullWhen(true)] out TerritoryOwner? owner) => _dataContainer.TryGetTerritoryOwnerData(territoryId, out owner);
    public bool TryGetAllTerritoryTakeoversData([NotNull] ref List<TerritoryTakeover>? takeovers) => _dataContainer.TryGetAllTerritoryTakeoversData(ref takeovers);
    public bool TryGetAllTerritoryOwnersData([NotNull] ref List<TerritoryOwner>? owners) => _dataContainer.TryGetAllTerritoryOwnersData(ref owners);
    public bool HaveTerritoryTakeoverData(long territoryId) => TryGetTerritoryTakeoverData(territoryId, out _);
    public bool TryTriggerTerritoryTakeoverUpdateEvent(long territoryId) => _dataContainer.TryTriggerTerritoryTakeoverUpdateEvent(territoryId);

    /// <summary>The territories that the player's alliance has or fights for.</summary>
    public bool TryGetAllianceTerritorySlots([NotNullWhen(true)] out AllianceTerritorySlots? slots) => _dataContainer.TryGetAllianceTerritorySlots(out slots);

    public void ClearTerritoryTakeoversData() => _dataContainer.ClearTerritoryTakeovers();
    public void ClearTerritoryTakeoverData(long territoryId) => _dataContainer.ClearTerritoryTakeover(territoryId);
    public void ClearTerritoryOwnersData() => _dataContainer.ClearTerritoryOwners();
    public void ClearTerritoryOwnerData(long territoryId) => _dataContainer.ClearTerritoryOwner(territoryId);
    public void ClearAllDynamicData() => _dataContainer.ClearAllDynamicData();
    public void ClearAllianceTerritorySlots() => _dataContainer.ClearAllianceTerritorySlots();

    protected override void Tick() => _eventContainer.FireEvents();

    protected override void OnApplicationPause(bool paused)
    {
        if (paused)
            _eventContainer.FireEvents();
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        if (ctx.Internals.ModelRegistry is not GameServerModelRegistry registry)
        {
            Debug.LogError("Failed to register data container for Territory Capture, GameServerModelRegistry is null!");
            return;
        }

        registry.TryRegisterDataContainer(_dataContainer, RecordTypes);
        Hear(ref InventoryEvents.AllianceInventoryUpdatedEvent, _dataContainer.UpdateServiceCosts);
        Hear(ref NetworkCoreEvents.PersistentConnectionStateChangedEvent, OnPersistentConnectionStateChangedEventHandler);
        Hear(ref AllianceEvents.AllianceJoinedEvent, OnAllianceJoined);
        Hear(ref AllianceEvents.AllianceLeftEvent, OnAllianceLeft);
        Hear(ref AllianceEvents.AllianceKickedEvent, OnAllianceLeft);
    }

    void ListenToPushes()
    {
        if (Services.GetService<RealtimeService>() is not { } realtime)
            return;

        Listen("alliance_territory_slots:change", _dataContainer.ParseAllianceTerritorySlotsJson);
        Listen("takeover:change", _dataContainer.ParseTerritoryTakeoverJson);
        Listen("territory_owner:change", _dataContainer.ParseTerritoryOwnerJson);
        Listen("takeover:alliance_joined", _dataContainer.ParseTerritoryTakeoverJson);
        Listen("takeover_scores:change", _dataContainer.ParseTerritoryTakeoverJson);
        Listen("alliance_active_services:new", _dataContainer.ParseServiceActivatedJson);
        Listen("alliance_active_services:delete", _dataContainer.ParseServiceDeactivatedJson);

        void Listen(string target, Action<bool, RealtimeDataPayload> read) => realtime.RegisterDataByTargetListener(target, payload => read(IncrementalJsonParsing, payload));
    }
}
