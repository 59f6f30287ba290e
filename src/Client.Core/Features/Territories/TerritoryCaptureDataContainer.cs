/*
 * Stores territories, owners, takeovers, alliance slots and join answers, and answers lookups from
 * them. Protobuf replies come in through ParseBinaryObject, realtime JSON pushes through methods
 * of their own; both build whole objects, store them and then hand them to eventsContainer. Until
 * the static data has set TerritoriesLoaded, territory lookups fail, while owners and takeovers
 * can already be read. The service lists depend on the territories and specs from that same reply.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Google.Protobuf;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>All that the client knows of territories. What a reply or a push changes is gathered, and told at the service's next tick.</summary>
public partial class TerritoryCaptureDataContainer(TerritoryCaptureEventsContainer eventsContainer, BuffService buffService, ResourcesService resourcesService, SpecService specService,
    InventoryService inventoryService, AllianceServerService allianceService) : IBinaryDataContainer<EntityGroup, Type>, ICompositedData<long>
{
    /// <summary>
    /// One answer per territory; a newer one takes the place of the older.
    /// </summary>
    readonly Dictionary<long, CanJoinTakeoverData> _canJoinTakeoverData = [];
    Dictionary<long, Territory> _territories = [];

    /// <summary>The key is the star: the map asks for each of them all the time.</summary>
    Dictionary<long, Territory> _territoriesBySystem = [];
    /// <summary>
    /// By territory id, as are the owners below. A reply with all of them replaces the dictionary,
    /// a single one replaces just its entry.
    /// </summary>
    Dictionary<long, TerritoryTakeover> _territoryTakeovers = [];
    Dictionary<long, TerritoryOwner> _territoryOwners = [];
    /// <summary>
    /// Null while no slots are known, which TryGetAllianceTerritorySlots reports as false.
    /// </summary>
    AllianceTerritorySlots? _allianceTerritorySlots;
    List<List<long>>? _contentIds;

    /// <summary>All territories and their services have come.</summary>
    public bool TerritoriesLoaded { get; private set; }

    /// <summary>
    /// A single inner list of territory ids, beside the single category below. Once built it is
    /// kept, until RequireDynamicTranslation puts in the ids of a newly received reply.
    /// </summary>
    public List<List<long>> ContentIdentifiers => _contentIds ??= [[.. _territories.Keys]];
    public IList<string> LocalizationCategories { get; } = ["entity"];

    /// <summary>The names of the territories.</summary>
    public bool RequireDynamicTranslation(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type != Type.TerritoryStaticData)
            return false;

        // Takes the ids from the reply itself, not from _territories, so it doesn't matter whether
        // ParseBinaryObject has stored that reply yet.
        _contentIds = [[.. TerritoriesStaticDataResponse.Parser.ParseFrom(entityGroup.Group).Territories.Keys]];
        return true;
    }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        try
        {
            // Each case parses its content before it stores anything, so a malformed payload is
            // logged and leaves the earlier data as it was. Other exceptions go on to the caller.
            Parse(entityGroup.Type, entityGroup.Group);
        }
        catch (InvalidProtocolBufferException exception)
        {
            Debug.LogErrorFormat("TerritoryCaptureDataContainer::ParseBinaryObject() - exception occurred parsing {0} ({1})", entityGroup.Type, exception);
        }
    }

    /// <summary>
    /// Before loading, null is passed as the source, so the caller's list is emptied and the result
    /// is false.
    /// </summary>
    public bool TryGetAllTerritories([NotNull] ref List<Territory>? territories) => TryFill(ref territories, TerritoriesLoaded ? _territories : null);

    public bool TryGetTerritory(long id, [NotNullWhen(true)] out Territory? territory)
    {
        // Needed because the lookup, which would otherwise set it, is skipped while the
        // territories aren't loaded.
        territory = null;
        return TerritoriesLoaded && _territories.TryGetValue(id, out territory);
    }

    public bool TryGetTerritoryForSystem(long systemId, [NotNullWhen(true)] out Territory? territory)
    {
        territory = null;
        return TerritoriesLoaded && _territoriesBySystem.TryGetValue(systemId, out territory);
    }

    public bool TryGetTerritoryTakeoverData(long id, [NotNullWhen(true)] out TerritoryTakeover? takeover) => _territoryTakeovers.TryGetValue(id, out takeover);
    public bool TryGetTerritoryOwnerData(long id, [NotNullWhen(true)] out TerritoryOwner? owner) => _territoryOwners.TryGetValue(id, out owner);
    public bool TryGetCanJoinTakeoverData(long id, [NotNullWhen(true)] out CanJoinTakeoverData? answer) => _canJoinTakeoverData.TryGetValue(id, out answer);
    /// <summary>
    /// The source is never null here, so this returns true even with no takeovers; check the list
    /// for emptiness. The same goes for the owners.
    /// </summary>
    public bool TryGetAllTerritoryTakeoversData([NotNull] ref List<TerritoryTakeover>? takeovers) => TryFill(ref takeovers, _territoryTakeovers);
    public bool TryGetAllTerritoryOwnersData([NotNull] ref List<TerritoryOwner>? owners) => TryFill(ref owners, _territoryOwners);
    public bool TryGetAllianceTerritorySlots([NotNullWhen(true)] out AllianceTerritorySlots? slots) => (slots = _allianceTerritorySlots) != null;

    /// <summary>Tells once more of a takeover whose time has come.</summary>
    public bool TryTriggerTerritoryTakeoverUpdateEvent(long id)
    {
        if (!_territoryTakeovers.TryGetValue(id, out var takeover))
            return false;

        // The stored object is sent again unchanged; only the passing of time makes it news.
        eventsContainer.AddToTerritoryTakeoversUpdated(takeover);
        return true;
    }

    public void ClearTerritoryTakeovers() => _territoryTakeovers.Clear();
    public void ClearTerritoryOwners() => _territoryOwners.Clear();
    public void ClearCanJoinTakeoverData() => _canJoinTakeoverData.Clear();
    public void ClearTerritoryTakeover(long id) => _territoryTakeovers.Remove(id);
    public void ClearTerritoryOwner(long id) => _territoryOwners.Remove(id);
    public void ClearAllianceTerritorySlots() => _allianceTerritorySlots = null;

    /// <summary>
    /// Territories, alliance slots and services stay; the slots have a clearing method of their
    /// own.
    /// </summary>
    public void ClearAllDynamicData()
    {
        ClearTerritoryTakeovers();
        ClearTerritoryOwners();
        ClearCanJoinTakeoverData();
    }

    public void ParseAllianceTerritorySlotsJson(bool incrementalJsonParsing, RealtimeDataPayload rawData)
    {
        // The braces add the entries to the map that the new object already has. A push without
        // assigned slots gives an empty map, and the result replaces the known slots as a whole.
        if (RealtimeJsonHelper.TryParseJsonData<AllianceTerritorySlotsJson>(incrementalJsonParsing, rawData.Data, out var json))
            Take(new AllianceTerritorySlots { AllianceId = json.AllianceId, SlotSize = json.SlotSize, AssignedSlots = { json.AssignedSlots ?? [] } });
    }

    public void ParseTerritoryTakeoverJson(bool incrementalJsonParsing, RealtimeDataPayload rawData)
    {
        if (!RealtimeJsonHelper.TryParseJsonData<TerritoryTakeoverJson>(incrementalJsonParsing, rawData.Data, out var json))
            return;

        var takeover = new TerritoryTakeover { TerritoryId = json.TerritoryId, StartTime = json.StartTime, EndTime = json.EndTime };
        // Has to come before Take, which overwrites the takeover that the old scores are read
        // from. If alliance 5 has 30 points and the push has no scores, the new object still gets
        // 30 for it; an empty set of scores in the push clears them.
        takeover.Scores.Add(json.Scores ?? _territoryTakeovers.GetValueOrDefault(json.TerritoryId)?.Scores ?? []);
        // Called once the times are set and before Take passes the object on.
        takeover.CalculateBoostModeStartTime();
        Take(takeover);
        // 0 stands for no alliance. One push can report both a joining and a winning alliance,
        // besides the takeover itself.
        if (json.JoinedAllianceId != 0)
            eventsContainer.AddToAllianceJoinedTakeoverData(json.TerritoryId, json.JoinedAllianceId);
        if (json.WinningAllianceId != 0)
            eventsContainer.AddToTakeoverWinnerData(new TakeoverWinner(json.TerritoryId, json.WinningAllianceId, json.ParticipatingAllianceIds));
    }

    public void ParseTerritoryOwnerJson(bool incrementalJsonParsing, RealtimeDataPayload rawData)
    {
        // Replaces the known owner as a whole: a push without visuals leaves the territory with
        // none.
        if (RealtimeJsonHelper.TryParseJsonData<TerritoryOwnerJson>(incrementalJsonParsing, rawData.Data, out var json))
            Take(new TerritoryOwner { TerritoryId = json.TerritoryId, OwnerId = json.OwnerId, PreviousOwnerId = json.PreviousOwnerId, Visuals = json.VisualsData });
    }

    /// <summary>
    /// Refills the caller's list, so it can be reused from call to call. It is emptied even on
    /// failure and so never keeps old entries; an empty source still counts as success.
    /// </summary>
    static bool TryFill<T>([NotNull] ref List<T>? list, Dictionary<long, T>? source)
    {
        list ??= [];
        list.Clear();
        if (source == null)
            return false;

        list.AddRange(source.Values);
        return true;
    }

    void Parse(Type type, ByteString content)
    {
        // The cases with a when clause match only if the reply has its item set. A TerritoryOwner
        // reply without an owner therefore ends in the default branch, which logs an error and
        // stores nothing.
        switch (type)
        {
            case Type.TerritoryStaticData:
                Take(TerritoriesStaticDataResponse.Parser.ParseFrom(content));
                break;
            case Type.TerritoryAllOwners:
                // Territories that the reply leaves out lose their entry; each owner that it lists
                // is told of, changed or not.
                _territoryOwners = AllTerritoryOwnersResponse.Parser.ParseFrom(content).TerritoryOwners.ToDictionary();
                foreach (var owner in _territoryOwners.Values)
                    eventsContainer.AddToTerritoryOwnersUpdated(owner);
                break;
            case Type.TerritoryAllTakeovers:
                _territoryTakeovers = AllTerritoryTakeoversResponse.Parser.ParseFrom(content).TerritoryTakeovers.ToDictionary();
                foreach (var takeover in _territoryTakeovers.Values)
                    eventsContainer.AddToTerritoryTakeoversUpdated(takeover);
                break;
            case Type.TerritoryOwner when TerritoryOwnerResponse.Parser.ParseFrom(content).TerritoryOwner is { } owner:
                Take(owner);
                break;
            case Type.TerritoryTakeover when TerritoryTakeoverResponse.Parser.ParseFrom(content).TerritoryTakeover is { } takeover:
                Take(takeover);
                break;
            case Type.TerritoryTakeoverCanJoin when CanJoinTakeoverResponse.Parser.ParseFrom(content).CanJoinTakeover is { } answer:
                Take(answer);
                break;
            case Type.TerritoryAllianceSlots when AllianceTerritorySlotsResponse.Parser.ParseFrom(content).AllianceTerritorySlots is { } slots:
                Take(slots);
                break;
            case Type.TerritoryActiveServices:
                Take(ActiveTerritoryServicesResponse.Parser.ParseFrom(content));
                break;
            case Type.TerritoryServiceSlots:
                Take(TerritoryServiceSlotsResponse.Parser.ParseFrom(content));
                break;
            case Type.TerritoryCanActivateService:
                // No event is added for this one; it waits in the property until the next answer
                // or ClearCanActivateServiceData.
                CanActivateTerritoryData = CanActivateTerritoryServiceResponse.Parser.ParseFrom(content);
                break;
            default:
                Debug.LogErrorFormat("TerritoryCaptureDataContainer::ParseBinaryObject() - unsupported type ({0}) received.", type);
                break;
        }
    }

    void Take(TerritoriesStaticDataResponse reply)
    {
        _territories = reply.Territories.ToDictionary();
        _territoryServiceSpecs = reply.Services.ToDictionary();
        // Built anew with the territories, so that no star points to an object of the previous
        // reply.
        _territoriesBySystem = [];
        foreach (var territory in _territories.Values)
        {
            // TryAdd keeps the first territory for a star that two of them list, where Add would
            // throw.
            foreach (var system in territory.NodeIds)
                _territoriesBySystem.TryAdd(system, territory);
        }

        // Both parts are needed: a reply with ten territories but no services also counts as
        // failed, so it neither sets TerritoriesLoaded nor raises the event.
        if (_territories.Count == 0 || _territoryServiceSpecs.Count == 0)
        {
            Debug.LogError("TerritoryCaptureDataContainer::ParseTerritoryStaticData() - Failed to parse TerritoriesStaticData");
            return;
        }

        // Set before the event is added, since whoever hears of it will look up territories, which
        // fails without the flag.
        TerritoriesLoaded = true;
        eventsContainer.TerritoriesRetrieved();
    }

    void Take(TerritoryOwner owner)
    {
        _territoryOwners[owner.TerritoryId] = owner;
        eventsContainer.AddToTerritoryOwnersUpdated(owner);
    }

    void Take(TerritoryTakeover takeover)
    {
        // Stored first, so that a lookup made in answer to the event finds this same object.
        _territoryTakeovers[takeover.TerritoryId] = takeover;
        eventsContainer.AddToTerritoryTakeoversUpdated(takeover);
    }

    void Take(AllianceTerritorySlots slots)
    {
        _allianceTerritorySlots = slots;
        eventsContainer.AddToAllianceTerritorySlotsUpdated(slots);
    }

    /// <summary>
    /// The inner assignment stores the answer under its territory and also yields it, so the
    /// dictionary and the event share one object.
    /// </summary>
    void Take(CanJoinTakeoverResponseData answer) => eventsContainer.AddCanJoinTakeoverData(_canJoinTakeoverData[answer.TerritoryId] = new CanJoinTakeoverData
    {
        TerritoryId = answer.TerritoryId, AllianceId = answer.AllianceId, Rank = answer.Rank, Adjacent = answer.Adjacent, Emissary = answer.Emmissary, ActiveTakeover = answer.ActiveTakeover,
        Resources = answer.Resources, InHomeServer = answer.InHomeServer
    });
}
