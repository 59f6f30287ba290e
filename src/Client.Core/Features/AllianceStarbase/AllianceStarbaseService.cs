using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Runtime.Serialization;
using Standard_Assets.Vantro.Shared;

namespace Vantro.OrvexServer.Services;

/// <summary>The station that the members of an alliance build together: where it lies, and its way to other stars. Its modules keep their objects until the player leaves the alliance.</summary>
public partial class AllianceStarbaseService : StationService
{
    const string AllianceType = "Alliance";

    /// <summary>The module whose first level founds the station.</summary>
    const int CoreModule = ModuleIDConsts.ASBOperationsModuleId;

    Starbase? _allianceStarbase;
    bool _wasDisconnected;

    public AllianceStarbaseService(ServerContext ctx) : base(ctx) => ListenToPushes();

    public AllianceStarbaseConfig? AllianceStarbaseConfig => SpecService.GetAllianceStarbaseConfig();

    /// <summary>Undeployed when there is none.</summary>
    public StarbaseState AllianceStarbaseState => _allianceStarbase?.State ?? StarbaseState.UNDEPLOYED;

    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    ResourcesService ResourcesService => field ??= Services.GetRequiredService<ResourcesService>();
    JobService JobService => field ??= Services.GetRequiredService<JobService>();
    BuffService BuffService => field ??= Services.GetRequiredService<BuffService>();
    FleetService FleetService => field ??= Services.GetRequiredService<FleetService>();
    StarbaseService StarbaseService => field ??= Services.GetRequiredService<StarbaseService>();
    AllianceServerService AllianceServerService => field ??= Services.GetRequiredService<AllianceServerService>();

    /// <summary>Stars near the station where another mooring is free, as the server said last. Some servers don't say.</summary>
    public IReadOnlyList<long> FreeMoorings { get; private set; } = [];

    public bool HasAllianceStarbaseInfo() => _allianceStarbase != null;

    /// <summary>A station that lies nowhere counts once something of it is built.</summary>
    public bool HasAllianceStarbase() => _allianceStarbase != null && (_allianceStarbase.State != StarbaseState.UNDEPLOYED || _detailedData?.BuiltModules.Count > 0);

    public NodeAddress GetStarbaseAddress() => _allianceStarbase?.Address ?? NodeAddress.InvalidAddress;
    public Vector3 GetStarbaseCoordinates() => _allianceStarbase?.Coordinates is { } place ? new Vector3(place.X, 0, place.Y) : Vector3.Zero;

    /// <summary>Seconds until the station can be moved again.</summary>
    public double RemainingRelocationCooldown() => _allianceStarbase == null || AllianceStarbaseConfig is not { } config ? 0
        : Math.Max(0, (_allianceStarbase.LastRelocation.AddSeconds(config.RelocationCooldownSeconds) - DateTimeUtils.UtcNow).TotalSeconds);

    /// <summary>The bank pays it. Null before the static data has come.</summary>
    public ResourceData? GetAllianceStarbaseRelocationCost()
    {
        if (AllianceStarbaseConfig is not { } config)
        {
            Debug.LogError("ASB Config is null");
            return null;
        }

        return SpecService.GetResourceSpec(config.RelocationResourceId) is { } spec
            ? new ResourceData(spec, config.RelocationCost)
            : throw new InvalidOperationException($"[ALLIANCE STARBASE SERVICE] No spec found for relocation resource with ID {config.RelocationResourceId}.");
    }

    /// <summary>The longest lane along which it can be towed; -1 without one.</summary>
    public float GetMaxWarpRange() =>
        (float?)AllModules?.GetValueOrDefault(CoreModule)?.Buffs?.FirstOrDefault(static buff => buff?.ModifierType == ClientModifierType.ModRelocationRange)?.Value ?? -1;

    /// <summary>Brings its modules too, and what is being built there.</summary>
    public void GetAllianceStarbaseInfo(long allianceId, CallbackContainer<int>? callbacks)
    {
        Query(Dispatcher.PostToGame(GameServerEndpoints.GET_ENTITY_STARBASE_INFO, SyncLevel.None, new GetAllianceStarbaseInfoRequest { EntityRef = Of(allianceId) }), callbacks, () =>
        {
            JobService.SetAllianceJobs();
            FreeMoorings = Models.TakeVolatileModel<FreeMoorings>()?.Stars ?? [];
            return 1;
        });
    }

    /// <param name="relocationPath">The systems on its way.</param>
    public void RelocateAllianceStarbase(long nodeId, long allianceId, long[]? relocationPath, CallbackContainer<bool>? callbacks) =>
        Dispatch(Dispatcher.PostToGame(GameServerEndpoints.RELOCATE_STARBASE, SyncLevel.Regular,
            new AllianceStarbaseRelocationRequest { NodeId = nodeId, EntityRef = Of(allianceId), ClientWarpPath = relocationPath?.ToList() }), callbacks, static () => true);

    /// <summary>Takes it off the map.</summary>
    public void RecallStarbase(long allianceId, CallbackContainer<bool>? callbacks) => RelocateAllianceStarbase(0, allianceId, null, callbacks);

    public void ClearData()
    {
        ForgetModules();
        (_allianceStarbase, _detailedData, _producers, FreeMoorings) = (null, null, null, []);
        _owned.Clear();
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        base.RegisterEvents(ctx);
        Models.RegisterModelListener<Starbase>(OnStarbase);
        Models.RegisterModelListener<ResourceHarvesters>(OnProducers);
        Hear(ref AllianceEvents.AllianceLeftEvent, OnAllianceLeft);
        Hear(ref AllianceEvents.AllianceKickedEvent, OnAllianceLeft);
        Hear(ref AllianceEvents.AllianceContributedEvent, OnContributed);
        Hear(ref InventoryEvents.AllianceInventoryUpdatedEvent, OnBankChanged);
        Hear(ref NetworkCoreEvents.PersistentConnectionStateChangedEvent, OnConnectionChanged);
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        base.UnregisterEvents(ctx);
        Models.UnregisterModelListener<Starbase>(OnStarbase);
        Models.UnregisterModelListener<ResourceHarvesters>(OnProducers);
    }

    protected override void GoOn(float seconds)
    {
        foreach (var module in _detailedData?.ModulesList ?? [])
        {
            if (module.ResourceSpec is { } resource)
                module.WarehouseFull = IsDepositoryFull(resource.Id);
        }
    }

    static EntityReferenceLong Of(long alliance) => new() { EntityId = alliance, EntityType = AllianceType };

    void ListenToPushes()
    {
        if (Services.GetService<RealtimeService>() is not { } realtime)
            return;

        realtime.RegisterDataByTargetListener("starbase:update", OnStarbasePushed);
        realtime.RegisterDataByTargetListener("starbase_modules:change", OnModulesPushed);
        realtime.RegisterDataByTargetListener("starbase_modules:update", OnModulesPushed);
        realtime.RegisterDataByTargetListener("resource_production:update", OnProducersPushed);
    }

    /// <summary>A station with an owner is a player's.</summary>
    void OnStarbase(GSModel model)
    {
        if (model is Starbase starbase && string.IsNullOrEmpty(starbase.UserId))
            _allianceStarbase = starbase;
    }

    void OnStarbasePushed(RealtimeDataPayload payload)
    {
        if (string.IsNullOrEmpty(payload.Data) || !RealtimeJsonHelper.TryParseJsonData<Starbase>(false, payload.Data, out var starbase) || !string.IsNullOrEmpty(starbase.UserId))
            return;

        if (_allianceStarbase == null)
            _allianceStarbase = starbase;
        else
            _allianceStarbase.Update(starbase);
        AllianceEvents.TriggerAllianceStarbaseRelocate(_allianceStarbase);
    }

    void OnAllianceLeft()
    {
        ClearData();
        AllianceEvents.TriggerAllianceStarbaseRemovedEvent();
    }

    /// <summary>What others have done there meanwhile was told to nobody here.</summary>
    void OnConnectionChanged(WebSocketsBase service, GSPersistentConnectionState state)
    {
        if (service is not RealtimeService)
            return;

        if (state is GSPersistentConnectionState.Disconnected or GSPersistentConnectionState.Disconnecting)
            _wasDisconnected = true;
        else if (state == GSPersistentConnectionState.Connected && _wasDisconnected)
        {
            _wasDisconnected = false;
            if (AllianceServerService.GetLocalAllianceProfileId() is not 0 and var alliance)
                GetAllianceStarbaseInfo(alliance, null);
        }
    }

    [DataContract]
    struct GetAllianceStarbaseInfoRequest
    {
        [DataMember(Name = "starbase_entity_ref")] public EntityReferenceLong EntityRef;
    }

    [DataContract]
    struct AllianceStarbaseRelocationRequest
    {
        [DataMember(Name = "node_id")] public long NodeId;
        [DataMember(Name = "starbase_entity_ref")] public EntityReferenceLong EntityRef;
        [DataMember(Name = "client_warp_path")] public List<long>? ClientWarpPath;
    }
}
