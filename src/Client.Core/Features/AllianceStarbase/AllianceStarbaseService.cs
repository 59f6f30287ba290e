using System.Collections.Generic;
using System.Runtime.Serialization;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.Networking.RTC;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>The station that the members of an alliance build together.</summary>
public class AllianceStarbaseService : GSService
{
    const string AllianceType = "Alliance";

    /// <summary>A record with it is about a player's own station.</summary>
    const int CentralModuleOfPlayers = 0;

    Starbase? _allianceStarbase;
    Dictionary<int, ModuleState> _modules = [];

    public AllianceStarbaseService(ServerContext ctx) : base(ctx) => ListenToPushes();

    [NotBuilt] public IDictionary<int, ModuleData>? AllModules => null;

    /// <summary>Undeployed when there is none.</summary>
    public StarbaseState AllianceStarbaseState => _allianceStarbase?.State ?? StarbaseState.UNDEPLOYED;

    [NotBuilt] public ModuleData? GetModuleData(int moduleId) => null;
    public bool HasAllianceStarbaseInfo() => _allianceStarbase != null;

    /// <summary>One that stands nowhere counts once something of it is built.</summary>
    public bool HasAllianceStarbase() => _allianceStarbase != null && (_allianceStarbase.State != StarbaseState.UNDEPLOYED || _modules.Count > 0);

    /// <summary>-1 for what isn't built.</summary>
    public int GetCurrentLevel(int moduleId) => _modules.GetValueOrDefault(moduleId)?.Level ?? -1;

    public NodeAddress GetStarbaseAddress() => _allianceStarbase?.Address ?? NodeAddress.InvalidAddress;
    [NotBuilt] public double RemainingRelocationCooldown() => 0;
    [NotBuilt] public ResourceData? GetAllianceStarbaseRelocationCost() => null;
    [NotBuilt] public float GetMaxWarpRange() => 0;

    /// <param name="instant">Only the first level of the first module, which founds the station.</param>
    public void UpgradeAllianceStarbaseModule(int moduleId, int level, bool instant, long allianceId, CallbackContainer<int>? callbacks) =>
        Dispatch(Dispatcher.PostToGame(instant ? GameServerEndpoints.INSTANT_BUILD_MODULE : GameServerEndpoints.UPGRADE_STARBASE, SyncLevel.Regular,
            new AllianceStarbaseModuleUpgradeRequest { ModuleId = moduleId, Level = level, EntityRef = Of(allianceId) }), callbacks, () => moduleId);

    public void GetAllianceStarbaseInfo(long allianceId, CallbackContainer<int>? callbacks) =>
        Dispatch(Dispatcher.PostToGame(GameServerEndpoints.GET_ENTITY_STARBASE_INFO, SyncLevel.None, new GetAllianceStarbaseInfoRequest { EntityRef = Of(allianceId) }), callbacks, static () => 1);

    [NotBuilt] public void RelocateAllianceStarbase(long nodeId, long allianceId, long[] relocationPath, CallbackContainer<bool>? callbacks) { }
    [NotBuilt] public void RecallStarbase(long allianceId, CallbackContainer<bool>? callbacks) { }

    public void ClearData() => (_allianceStarbase, _modules) = (null, []);

    protected override void RegisterEvents(ServerContext ctx)
    {
        Models.RegisterModelListener<Starbase>(OnStarbase);
        Models.RegisterModelListener<StarbaseModules>(OnModules);
        AllianceEvents.AllianceLeftEvent += OnAllianceLeft;
        AllianceEvents.AllianceKickedEvent += OnAllianceLeft;
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        Models.UnregisterModelListener<Starbase>(OnStarbase);
        Models.UnregisterModelListener<StarbaseModules>(OnModules);
        AllianceEvents.AllianceLeftEvent -= OnAllianceLeft;
        AllianceEvents.AllianceKickedEvent -= OnAllianceLeft;
    }

    protected override void Reset(ServerContext ctx)
    {
        base.Reset(ctx);
        ClearData();
        ListenToPushes();
    }

    static EntityReferenceLong Of(long alliance) => new() { EntityId = alliance, EntityType = AllianceType };

    void ListenToPushes()
    {
        if (Services.GetService<RealtimeService>() is not { } realtime)
            return;

        realtime.RegisterDataByTargetListener("starbase:update", payload =>
        {
            if (RealtimeJsonHelper.TryParseJsonData<Starbase>(IncrementalJsonParsing, payload.Data, out var starbase) && string.IsNullOrEmpty(starbase.UserId))
            {
                _allianceStarbase = starbase;
                AllianceEvents.TriggerAllianceStarbaseRelocate(starbase);
            }
        });
        realtime.RegisterDataByTargetListener("starbase_modules:change", payload =>
        {
            if (!RealtimeJsonHelper.TryParseJsonData<Dictionary<int, ModuleState>>(IncrementalJsonParsing, payload.Data, out var states))
                return;

            var isNew = _modules.Count == 0;
            foreach (var (id, state) in states)
                _modules[id] = state;
            if (isNew)
                AllianceEvents.TriggerAllianceStarbaseBuiltEvent();
            else
                AllianceEvents.TriggerAllianceModulesUpdatedEvent();
        });
    }

    void OnStarbase(GSModel model)
    {
        if (model is Starbase starbase && string.IsNullOrEmpty(starbase.UserId))
            _allianceStarbase = starbase;
    }

    void OnModules(GSModel model)
    {
        if (model is StarbaseModules { ModuleStates: { } states } && !states.ContainsKey(CentralModuleOfPlayers))
            _modules = new(states);
    }

    void OnAllianceLeft()
    {
        ClearData();
        AllianceEvents.TriggerAllianceStarbaseRemovedEvent();
    }

    [DataContract]
    struct AllianceStarbaseModuleUpgradeRequest
    {
        [DataMember(Name = "module_id")] public int ModuleId;
        [DataMember(Name = "level")] public int Level;
        [DataMember(Name = "starbase_entity_ref")] public EntityReferenceLong EntityRef;
    }

    [DataContract]
    struct GetAllianceStarbaseInfoRequest
    {
        [DataMember(Name = "starbase_entity_ref")] public EntityReferenceLong EntityRef;
    }
}
