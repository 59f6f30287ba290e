/*
 * Gives the client one entry to the territory data that TerritoryCaptureService holds: requests
 * and lookups are passed on, and while there is no service they do nothing or answer false.
 * Entering a section from _loadStaticDataOnEnter starts a routine that asks for the territories
 * until they are there. Their arrival fills the timers and requests what the present or coming
 * section needs. From then on section changes decide what is fetched and what is cleared, while
 * alliance events adjust the realtime subscriptions and may schedule a delayed sync. Forget stops
 * both routines and drops the subscriptions on reload and quit.
 */
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>
/// Every feature's way to the territories: has them fetched where somebody needs them, listens to those that concern the player's alliance, and counts down to their fights.
/// </summary>
public partial class TerritoryCaptureManager : MonoSingleton<TerritoryCaptureManager>
{
    /// <summary>The shape of the territory with which players learn; nobody ever takes it.</summary>
    public const long TutorialOverlayId = 55;

    [Stored(Optional = true)] TerritoryCaptureLocaleSettings? _localeSettings;
    /// <summary>
    /// Looked up when a section has been activated, and only as long as the territories are neither
    /// loaded nor being fetched.
    /// </summary>
    [Stored] SectionID[] _loadStaticDataOnEnter = [];
    /// <summary>
    /// Read on leaving, against the section that comes next: going to one that isn't listed here
    /// clears the takeovers. The owner and service lists below work the same way.
    /// </summary>
    [Stored] SectionID[] _keepTakeoverDataOnEnter = [];
    [Stored] SectionID[] _keepOwnerDataOnEnter = [];
    /// <summary>
    /// Sections that get all takeovers afresh, either while they are being prepared or, if the
    /// territories come later, on their arrival.
    /// </summary>
    [Stored] SectionID[] _requestAllTakeoverDataOnEnter = [];
    [Stored] SectionID[] _requestAllOwnerDataOnEnter = [];
    [Stored] SectionID[] _keepServiceDataOnEnter = [];
    /// <summary>
    /// Steers the subscription of players without an alliance. Members are subscribed when the
    /// territories are first fetched or when they join, whatever the section.
    /// </summary>
    [Stored] SectionID[] _subToGlobalRTCOnEnter = [];

    /// <summary>Seconds. All members want to know at the same moment.</summary>
    [Stored] float _maximumSyncDelay = 10;

    /// <summary>Seconds until the territories are asked for again when they couldn't be had.</summary>
    [Stored] float _staticDataRetryDelay = 20;

    /// <summary>
    /// Shared by all messages, so its parameters must be set anew before each localization.
    /// </summary>
    readonly LocaleTextContext _joinedTakeoverChatMessageContext = new("joined_takeover_alliance_message", "territory_capture");
    CachedService<TerritoryCaptureService> _territoryCaptureServiceCache;
    CachedService<RealtimeService> _realTimeServiceCache;

    /// <summary>
    /// Set while FetchTerritories runs. It keeps a second fetch from starting and is what
    /// TerritoriesRequested reports, so it has to go back to null when the routine ends or is
    /// stopped.
    /// </summary>
    Routine? _staticDataRoutine;
    /// <summary>
    /// Set while a sync is waiting for its moment; SyncGameState starts no other one until it is
    /// null again.
    /// </summary>
    Routine? _syncGameStateRoutine;

    /// <summary>
    /// Settings are created on first use when none were stored, and kept for later calls.
    /// </summary>
    public TerritoryCaptureLocaleSettings Texts => _localeSettings != null ? _localeSettings : _localeSettings = SettingsAsset.Create<TerritoryCaptureLocaleSettings>();

    /// <summary>The territory of the system that the player looks at; 0 when it lies in none.</summary>
    public long ActiveSystemTerritoryId { get; private set; }

    public bool IsActiveSystemInTerritory => ActiveSystemTerritoryId != 0;
    public bool TerritoriesLoaded => Service?.TerritoriesLoaded == true;
    /// <summary>
    /// True also during the pause between two attempts, and false again once the territories are
    /// loaded.
    /// </summary>
    public bool TerritoriesRequested => _staticDataRoutine != null;

    // Null before the login has made the services.
    TerritoryCaptureService? Service => _territoryCaptureServiceCache.Service;
    /// <summary>
    /// 0 means that the player is in no alliance; the checks below rely on it.
    /// </summary>
    static long LocalAllianceId => LocalPlayer.AllianceId;
    static SectionManager Sections => Hub.SectionManager;
    static AllianceManager Alliances => AllianceManager.Instance;

    /// <summary>
    /// Without a service nothing is sent and neither callback is called. This goes for the other
    /// requests that are merely passed on, too.
    /// </summary>
    public void RequestAllTerritoryTakeoversData(CallbackContainer<List<TerritoryTakeover>>? callbacks) => Service?.RequestAllTerritoryTakeoversData(callbacks);

    public void RequestTerritoryTakeoverData(long territoryId, bool requiresTakeoverScores, CallbackContainer<TerritoryTakeover>? callbacks) =>
        Service?.RequestTerritoryTakeoverData(territoryId, requiresTakeoverScores, callbacks);

    /// <summary>
    /// Sends one request per assigned territory, all with the same callbacks. With three
    /// territories they may be called three times, each time for a single takeover, so they mustn't
    /// take the first answer for the whole.
    /// </summary>
    public void RequestAllianceTerritoryTakeoversData(AllianceTerritorySlots slots, bool requiresTakeoverScores, CallbackContainer<TerritoryTakeover>? callbacks)
    {
        foreach (var territory in slots.GetAssignedTerritoryIds())
            RequestTerritoryTakeoverData(territory, requiresTakeoverScores, callbacks);
    }

    public void RequestAbandonTerritory(long territoryId, CallbackContainer<bool>? callbacks) => Service?.RequestAbandonTerritory(territoryId, callbacks);
    public void RequestJoinTakeover(long territoryId, CallbackContainer<bool>? callbacks) => Service?.RequestJoinTakeover(territoryId, callbacks);
    public void RequestCanJoinTakeover(long territoryId, CallbackContainer<CanJoinTakeoverData>? callbacks) => Service?.RequestCanJoinTakeover(territoryId, callbacks);
    public void RequestAllTerritoryOwnersData(CallbackContainer<List<TerritoryOwner>>? callbacks) => Service?.RequestAllTerritoryOwnersData(callbacks);
    public void RequestTerritoryOwnerData(long territoryId, CallbackContainer<TerritoryOwner>? callbacks) => Service?.RequestTerritoryOwnerData(territoryId, callbacks);

    /// <summary>
    /// Needs an alliance: with the id 0 it logs an error, sends nothing and leaves the callbacks
    /// uncalled.
    /// </summary>
    public void RequestAllianceTerritorySlots(CallbackContainer<AllianceTerritorySlots>? callbacks = null)
    {
        if (LocalAllianceId is not 0 and var alliance)
            Service?.RequestAllianceTerritorySlots(alliance, callbacks);
        else
            Debug.LogError("Attempted to get Alliance Territory Slots without been in an alliance.");
    }

    /// <summary>
    /// The caller's list is created or emptied before the service is asked, so one list can be used
    /// again and again, and it is empty when there is no service.
    /// </summary>
    public bool TryGetAllTerritories([NotNull] ref List<Territory>? territories)
    {
        territories ??= [];
        territories.Clear();
        return Service?.TryGetAllTerritories(ref territories!) == true;
    }

    public bool TryGetTerritory(long id, [NotNullWhen(true)] out Territory? territory)
    {
        // Assigned beforehand because the call is skipped when there is no service, and the out
        // parameter must have a value even then.
        territory = null;
        return Service?.TryGetTerritory(id, out territory) == true;
    }

    public bool TryGetTerritoryForSystem(long systemId, [NotNullWhen(true)] out Territory? territory)
    {
        territory = null;
        return Service?.TryGetTerritoryForSystem(systemId, out territory) == true;
    }

    /// <summary>0 for a system that belongs to no territory.</summary>
    public bool TryGetActiveSystemTerritoryId(long systemId, out long territoryId)
    {
        // Both "no such territory" and "territories not loaded yet" end as 0 and false.
        territoryId = TryGetTerritoryForSystem(systemId, out var territory) ? territory.TerritoryId : 0;
        return territoryId != 0;
    }

    public bool IsSystemInTerritory(long systemId) => TryGetTerritoryForSystem(systemId, out _);

    /// <summary>
    /// Copies the ids into the caller's list, which can then be changed without touching the
    /// territory's own.
    /// </summary>
    public bool TryGetSystemIdsInTerritory(long id, [NotNull] ref List<long>? ids) => TryFill(ref ids, TryGetTerritory(id, out var territory) ? territory.NodeIds : null);

    /// <summary>Lists the systems that the map knows.</summary>
    public bool TryGetSystemsInTerritory(long id, [NotNull] ref List<GalaxyNode>? nodes)
    {
        nodes ??= [];
        nodes.Clear();
        if (!TryGetTerritory(id, out var territory))
            return false;

        foreach (var system in territory.NodeIds)
        {
            // Systems unknown to the map are left out without making the result false: five ids of
            // which three are known give three nodes and true. False means that the territory
            // itself wasn't found.
            if (GameWorldManager.Instance.TryGetGalaxyNode(system, out var node))
                nodes.Add(node);
        }

        return true;
    }

    public bool TryGetTerritoryNeighborIds(long id, [NotNull] ref List<long>? ids) => TryFill(ref ids, TryGetTerritory(id, out var territory) ? territory.Neighbors : null);

    /// <summary>
    /// Neighbours that can't be looked up become null and are dropped by OfType. For neighbours 4,
    /// 7 and 9 with 7 unknown, the list gets 4 and 9 and the result is still true.
    /// </summary>
    public bool TryGetTerritoryNeighborIds(long id, [NotNull] ref List<Territory>? territories) => TryFill(ref territories,
        TryGetTerritory(id, out var own) ? own.Neighbors.Select(neighbour => TryGetTerritory(neighbour, out var other) ? other : null).OfType<Territory>() : null);

    public bool TryGetAllTerritoryTakeoversData([NotNull] ref List<TerritoryTakeover>? takeovers)
    {
        takeovers ??= [];
        takeovers.Clear();
        return Service?.TryGetAllTerritoryTakeoversData(ref takeovers!) == true;
    }

    public bool TryGetTerritoryTakeoverData(long territoryId, [NotNullWhen(true)] out TerritoryTakeover? takeover)
    {
        takeover = null;
        return Service?.TryGetTerritoryTakeoverData(territoryId, out takeover) == true;
    }

    public bool HaveTerritoryTakeoverData(long territoryId) => TryGetTerritoryTakeoverData(territoryId, out _);

    public bool TryGetAllTerritoryOwnersData([NotNull] ref List<TerritoryOwner>? owners)
    {
        owners ??= [];
        owners.Clear();
        return Service?.TryGetAllTerritoryOwnersData(ref owners!) == true;
    }

    public bool TryGetTerritoryOwnerData(long territoryId, [NotNullWhen(true)] out TerritoryOwner? owner)
    {
        owner = null;
        return Service?.TryGetTerritoryOwnerData(territoryId, out owner) == true;
    }

    /// <summary>What the player's alliance has and fights for.</summary>
    public bool TryGetAllianceTerritorySlots([NotNullWhen(true)] out AllianceTerritorySlots? slots)
    {
        slots = null;
        return Service?.TryGetAllianceTerritorySlots(out slots) == true;
    }

    /// <summary>
    /// False as well when the takeover of this territory hasn't been fetched, so it is no proof
    /// that the alliance stays out of the fight.
    /// </summary>
    public bool IsAllianceParticaptingInTakeover(long territoryId, long allianceId) => TryGetTerritoryTakeoverData(territoryId, out var takeover) && takeover.Scores.ContainsKey(allianceId);

    public void ClearAllDynamicData() => Service?.ClearAllDynamicData();

    /// <summary>Calls the others: the line has a link to the territory.</summary>
    public void SendJoinedTakeoverMessageToAllianceChat(Territory? territory)
    {
        if (territory == null)
        {
            Debug.LogErrorFormat("{0}::SendJoinedTakeoverMessageToAllianceChat Can't post a null territory on chat", nameof(TerritoryCaptureManager));
            return;
        }

        // Written with the invariant culture, so that the id in the message doesn't depend on the
        // language settings of the sender.
        _joinedTakeoverChatMessageContext.TextParameters = [territory.TerritoryId.ToString(System.Globalization.CultureInfo.InvariantCulture)];
        if (ChatManager.Instance.GetAllianceChannel() is { } channel)
            ChatManager.Instance.SendMessage(channel.ChannelID, LocaleUtilities.Localize(_joinedTakeoverChatMessageContext, false, false), null);
        else
        {
            Debug.LogErrorFormat("{0}::SendJoinedTakeoverMessageToAllianceChat - Failed to send message to alliance for joining {1} takeover, no alliance chat channel found!",
                nameof(TerritoryCaptureManager), territory.TerritoryId);
        }
    }

    protected override void OnUpdate()
    {
        TickTimers(Clock.Delta);
        UpdateServiceRequests();
    }

    protected override void OnApplicationPrepareReload() => Forget();

    protected override void OnQuit()
    {
        base.OnQuit();
        Forget();
    }

    /// <summary>
    /// A null source means "not found" and gives an empty list and false, whereas an empty source
    /// gives an empty list and true. Callers can thus tell an unknown territory from one without
    /// entries.
    /// </summary>
    static bool TryFill<T>([NotNull] ref List<T>? list, IEnumerable<T>? source)
    {
        list ??= [];
        list.Clear();
        list.AddRange(source ?? []);
        return source != null;
    }

    /// <summary>
    /// The routine fields are set to null as well as stopped. A leftover handle would make
    /// OnEnterSection and SyncGameState believe that their routine is still running, and they would
    /// start no new one.
    /// </summary>
    void Forget()
    {
        ActiveSystemTerritoryId = 0;
        if (_staticDataRoutine != null)
            StopRoutine(_staticDataRoutine);
        _staticDataRoutine = null;
        ClearRTCSubscriptions();
        if (_syncGameStateRoutine != null)
            StopRoutine(_syncGameStateRoutine);
        _syncGameStateRoutine = null;
    }

    protected override void Listen()
    {
        SystemEvents.ActiveSystemChangedEvent += OnActiveSystemChanged;
        Sections.OnEnterSection += OnEnterSection;
        Sections.OnLeaveSection += OnLeaveSection;
        TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent += UpdateTimers;
        TerritoryCaptureEvents.TerritoriesRetrievedEvent += OnTerritoriesRetrieved;
        TerritoryCaptureEvents.AllianceTerritorySlotsUpdatedEvent += UpdateAllianceSubscriptions;
        TerritoryCaptureEvents.TerritoryOwnerUpdatedEvent += OnOwnerUpdated;
        TerritoryCaptureEvents.AlliancesJoinedTakeover += OnAlliancesJoined;
        TerritoryCaptureEvents.ActiveServicesCacheBuiltEvent += OnActiveServicesCacheBuilt;
        // Being kicked and leaving share a handler, as the slots and subscriptions of the alliance
        // have to go in both cases.
        AllianceEvents.AllianceKickedEvent += OnAllianceLeft;
        AllianceEvents.AllianceLeftEvent += OnAllianceLeft;
        AllianceEvents.AllianceJoinedEvent += OnAllianceJoined;
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
    }

    void OnActiveSystemChanged(long system)
    {
        // The result can be ignored: on failure the id is 0, which is just what
        // ActiveSystemTerritoryId holds for "none".
        TryGetActiveSystemTerritoryId(system, out var territory);
        ActiveSystemTerritoryId = territory;
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._01_PrepareSectionActivation && TerritoriesLoaded)
        {
            // Asked for while the section is still being prepared, so the answers can be under way
            // before it is activated. If the territories aren't loaded yet, OnTerritoriesRetrieved
            // makes this call later.
            RequestFor(status.NextSection);
            // A player without an alliance listens only in listed sections. Going from a listed
            // section to an unlisted one ends the subscription; going between two listed ones
            // keeps it.
            if (LocalAllianceId == 0 && !_subToGlobalRTCOnEnter.Contains(status.NextSection) && _subToGlobalRTCOnEnter.Contains(status.CurrentSection))
                UnsubscribeFromGlobalRTC();
        }
        else if (phase == SectionEnterPhases._04_SectionActivated && Service != null && !TerritoriesLoaded && _staticDataRoutine == null && _loadStaticDataOnEnter.Contains(status.NextSection))
        {
            // The conditions above let this start once, after activation. Members also get their
            // slots and subscription here, since the section lists don't subscribe them.
            _staticDataRoutine = StartRoutine(FetchTerritories());
            if (LocalAllianceId != 0)
            {
                RequestAllianceTerritorySlots();
                SubscribeToGlobalRTC();
            }
        }

        return CheckFeedback.Ignore;
    }

    /// <summary>Goes on trying: without territories the map has no colours.</summary>
    IEnumerator FetchTerritories()
    {
        // Only loaded territories end the loop; an answer alone doesn't.
        while (!TerritoriesLoaded)
        {
            var isAnswered = false;
            // Success and failure both merely set the flag. Whether it worked is read from
            // TerritoriesLoaded afterwards, so an answer that brought nothing leads to another
            // attempt too.
            Service?.RequestStaticData(new CallbackContainer<List<Territory>>(_ => isAnswered = true, _ => isAnswered = true));
            while (!isAnswered)
                yield return null;
            if (!TerritoriesLoaded)
                yield return _staticDataRetryDelay;
        }

        // Reached only with the territories loaded; from here TerritoriesRequested is false.
        _staticDataRoutine = null;
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        // Data is dropped in the deactivation phase and no other, so that one change of section
        // clears it once.
        if (phase != SectionLeavePhases._02_Deactivate || Service == null)
            return CheckFeedback.Ignore;

        if (!_keepTakeoverDataOnEnter.Contains(status.NextSection))
            Service.ClearTerritoryTakeoversData();
        if (!_keepOwnerDataOnEnter.Contains(status.NextSection))
            Service.ClearTerritoryOwnersData();
        if (!_keepServiceDataOnEnter.Contains(status.NextSection))
            ClearTerritoryServiceData();
        return CheckFeedback.Ignore;
    }

    /// <summary>
    /// Called while a section is prepared and again when the territories arrive, to cover whichever
    /// comes last. The requests carry no callbacks.
    /// </summary>
    void RequestFor(SectionID section)
    {
        if (_requestAllTakeoverDataOnEnter.Contains(section))
            RequestAllTerritoryTakeoversData(null);
        if (_requestAllOwnerDataOnEnter.Contains(section))
            RequestAllTerritoryOwnersData(null);
        if (LocalAllianceId == 0 && _subToGlobalRTCOnEnter.Contains(section))
            SubscribeToGlobalRTC();
    }

    void OnTerritoriesRetrieved()
    {
        PopulateTimers();

        // Territories may come while the player looks at the map already, or is on the way there.
        RequestFor(Sections.IsSectionChangeInProgress ? Sections.Activation.NextSection : Sections.CurrentSection);
    }

    void OnOwnerUpdated(TerritoryOwner owner)
    {
        // The test for 0 matters: a territory that had no owner and a player without an alliance
        // both show 0, and would otherwise count as a loss of the player's own. Only losing a
        // territory causes a sync here, not gaining one.
        if (owner.PreviousOwnerId != 0 && owner.PreviousOwnerId == LocalAllianceId)
            SyncGameState();
    }

    void OnAlliancesJoined(long territory, List<long> alliances)
    {
        // Syncs only when the player's own alliance is among those that joined; news about others
        // changes nothing here.
        if (LocalAllianceId is not 0 and var own && alliances.Contains(own))
            SyncGameState();
    }

    void OnAllianceJoined(AllianceProfile alliance)
    {
        // Relies on the player's alliance id being set by the time the event is raised; with 0
        // only an error would be logged.
        RequestAllianceTerritorySlots();
        SubscribeToGlobalRTC();
    }

    /// <summary>Forgets first: what still has a place in its list would stay subscribed.</summary>
    void OnAllianceLeft()
    {
        Service?.ClearAllianceTerritorySlots();
        // A section that wants global news goes through the update with null for "no slots",
        // whereas elsewhere all realtime subscriptions are cleared.
        if (_subToGlobalRTCOnEnter.Contains(Sections.CurrentSection))
            UpdateAllianceSubscriptions(null);
        else
            ClearRTCSubscriptions();
        SyncGameState();
    }

    void OnGameSessionStarted()
    {
        // Takes itself off the event, so the cache is built from here for the first session start
        // only.
        LifecycleManagerEvents.GameSessionStartedEvent -= OnGameSessionStarted;
        Service?.BuildActiveServicesCache();
    }

    /// <summary>
    /// Calls that come while one waits are covered by it: three events within the delay lead to a
    /// single sync.
    /// </summary>
    void SyncGameState() => _syncGameStateRoutine ??= StartRoutine(SyncAfterAWhile());

    IEnumerator SyncAfterAWhile()
    {
        // Spreads the members of an alliance over the delay instead of letting them all sync at
        // once. With a maximum of 10, a draw of 0.25 waits 2.5 seconds; a negative maximum counts
        // as 0.
        yield return Chance.Source.NextSingle() * System.Math.Max(0, _maximumSyncDelay);
        // Cleared before the sync starts, so that something happening during it can schedule
        // another one rather than be swallowed.
        _syncGameStateRoutine = null;
        GameManager.Instance.Sync(new CallbackContainer<int>(null, static error => Debug.LogErrorFormat("TerritoryCaptureManager:SyncGameState() Sync failed: {0}", error)), SyncLevel.Regular);
    }
}
