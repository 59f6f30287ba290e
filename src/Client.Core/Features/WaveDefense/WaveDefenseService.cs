/*
 * Keeps the stars under wave defense in step with the server and follows the one where the player
 * takes part. SetupInitialData asks for the static tables and the list of stars; ParseBinaryObject
 * stores the replies in _dataContainer, and once both are in, Initialize joins them, asks for the
 * player's challenge and listens for pushes. Pushes and later syncs change the same container,
 * whose news waits in _eventContainer until Tick or a pause sends it out. A star's channel must be
 * left before ClearCurrentWaveDefense, since its name comes from the current star.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>Stars that players defend together against waves of hostiles: who gathers where, and how the player's own defense goes.</summary>
public partial class WaveDefenseService : GSService, IBinaryDataContainer<EntityGroup, Type>
{
    const float DefaultTickStep = 1;
    const string WaveDefenseGlobalChannelName = "wave_defense:global";
    const string WaveDefenseChannelName = "wave_defense:{0}";

    readonly WaveDefenseEventContainer _eventContainer = new();
    readonly WaveDefenseDataContainer _dataContainer;
    /// <summary>
    /// Stays true once both replies have come, so the setup in Initialize runs a single time.
    /// </summary>
    bool _initialized;
    bool _initializing;
    /// <summary>
    /// Lowered whenever a sync is requested and raised when its reply is parsed. After the first
    /// setup it no longer holds anything up, as Initialize then returns at once.
    /// </summary>
    bool _syncDataReceived;
    bool _staticDataReceived;
    bool _hasStopped;

    /// <summary>
    /// The profile is passed as a function, so it is looked up when the container asks for it and
    /// not at construction.
    /// </summary>
    public WaveDefenseService(ServerContext ctx) : base(ctx) =>
        _dataContainer = new WaveDefenseDataContainer(_eventContainer, Services.GetService<InventoryService>(), () => UserProfileService?.GetLocalUserProfile());

    /// <summary>
    /// Looked up on first use and then kept; a lookup that gave null is tried again at the next
    /// access.
    /// </summary>
    UserProfileService? UserProfileService => field ??= Services.GetService<UserProfileService>();
    RealtimeService? RealtimeService => field ??= Services.GetService<RealtimeService>();
    SpecService? SpecService => field ??= Services.GetService<SpecService>();
    GameWorldService? GameWorldService => field ??= Services.GetService<GameWorldService>();
    ResourcesService? ResourcesService => field ??= Services.GetService<ResourcesService>();
    PlatformSettingsService? PlatformSettingsService => field ??= Services.GetService<PlatformSettingsService>();

    /// <summary>Where the player takes part; null for nowhere.</summary>
    public WaveDefenseData? CurrentWaveDefense => _dataContainer.CurrentWaveDefense;
    public long CurrentWaveDefenseSystemId => CurrentWaveDefense?.SystemId ?? -1;
    public WaveDefenseEndData? LastWaveDefenseEndData => _dataContainer.LastWaveDefenseEndData;

    /// <summary>Whether it knows the stars, or is about to.</summary>
    public bool Initialized => _initialized || _initializing;
    /// <summary>
    /// Settings that are absent give null, which isn't true, so the feature then counts as enabled.
    /// </summary>
    public bool IsFeatureDisabled => PlatformSettingsService?.PlatformConfig?.FeaturesConfig?.WDFeatureDisabled == true;

    public WaveDefenseEndData? GetLastWaveDefenseEndData() => LastWaveDefenseEndData;

    public void ClearLastWaveDefenseEndDataFlag() => LastWaveDefenseEndData?.ClearNewFlag();

    public bool TryGetWaveDefenseData(long waveDefenseId, out WaveDefenseData waveDefenseData) => _dataContainer.TryGetWaveDefense(waveDefenseId, out waveDefenseData);
    public bool TryGetChallengeSpec(long challengeId, out ChallengeSpec challengeSpec) => _dataContainer.TryGetChallengeSpec(challengeId, out challengeSpec);
    public bool TryGetWavesSpec(long challengeId, out WavesSpec wavesSpec) => _dataContainer.TryGetWaveSpec(challengeId, out wavesSpec);
    public bool TryGetWaveRewardSpec(long challengeId, out WaveRewardSpec waveRewardSpec) => _dataContainer.TryGetWaveRewardSpec(challengeId, out waveRewardSpec);

    /// <summary>Empty until the server has answered.</summary>
    public IEnumerable<WaveDefenseData> Stars => _dataContainer.WaveDefenses.Values;

    /// <summary>
    /// First in the container's own order, which says nothing about distance or id; -1 when there
    /// are no stars.
    /// </summary>
    public long GetFirstValidWaveDefenseSystemId() => _dataContainer.WaveDefenses.Values.FirstOrDefault()?.SystemId ?? -1;

    /// <summary>Null for a challenge that names no price.</summary>
    public ResourceCostData? GetCostData(ChallengeSpec challengeSpec)
    {
        if (challengeSpec.EntryCostResourceId <= 0)
        {
            Debug.LogErrorFormat("challengeSpec {0} has no EntryCostResourceId", challengeSpec.Id);
            return null;
        }

        if (SpecService?.GetResourceSpec(challengeSpec.EntryCostResourceId) is not { } resource)
            return null;
        // If the player's stock of the resource isn't found, the price is still returned, with
        // null for what is owned.
        return new ResourceCostData(new ResourceData(resource, challengeSpec.EntryCostAmount), ResourcesService?.TryGetResourceByID(resource.Id, out var owned) == true ? owned : null);
    }

    /// <summary>Whether the player leads the party, as only its leader can.</summary>
    public bool CanStartWaveDefense()
    {
        if (CurrentWaveDefense == null)
            return Refuse("<color=yellow>Couldn't find a registered WD Node, please make sure to use the normal flow in order to join a WD</color>");
        if (UserProfileService?.GetLocalUserProfile() is not { } player)
            return Refuse("<color=yellow>Failed to get User Profile</color>");
        return player.UserId == CurrentWaveDefense.OngoingChallenge?.Leader || Refuse("<color=yellow>Only the leader can start the WD </color>");

        static bool Refuse(string why)
        {
            Debug.LogError(why);
            return false;
        }
    }

    /// <summary>Begins the feature. Before the server has answered nobody knows of any star to defend.</summary>
    public void SetupInitialData()
    {
        // When disabled, both initialization flags stay false, so Initialized is false and a
        // resume asks the server nothing.
        if (IsFeatureDisabled)
            return;
        _initializing = true;
        CallWaveDefenseStaticSync();
        CallWaveDefenseSync();
    }

    /// <summary>The player takes no part any more, whatever the server says.</summary>
    public void ForceEndWaveDefense()
    {
        ClearCurrentWaveDefense();
        WaveDefenseEvents.TriggerWaveDefenseEndedEvent();
    }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        switch (entityGroup.Type)
        {
            case Type.WaveDefenseStaticData:
                // The three tables are stored before the flag goes up and Initialize runs, because
                // Initialize looks the specs up to complete the stars.
                var specs = WaveDefenseStaticDataResponse.Parser.ParseFrom(entityGroup.Group);
                foreach (var spec in specs.Challenges.Values)
                    _dataContainer.AddOrUpdateChallengeSpec(spec);
                foreach (var spec in specs.Waves.Values)
                    _dataContainer.AddOrUpdateWaveSpec(spec);
                foreach (var spec in specs.Rewards.Values)
                    _dataContainer.AddOrUpdateWaveRewardSpec(spec);
                _staticDataReceived = true;
                Initialize();
                break;
            case Type.WaveDefenseSyncData:
                foreach (var system in WaveDefenseSyncDataResponse.Parser.ParseFrom(entityGroup.Group).WaveDefenseSystems.Values)
                    if (GameWorldService?.TryGetGalaxyNode(system.SystemId, out var node) == true)
                        _dataContainer.AddOrUpdateWaveDefenseSystem(new WaveDefenseData(node, system));
                _syncDataReceived = true;
                // A later sync has to complete its stars here, since Initialize does nothing the
                // second time. On the first sync Initialize does it, at once if the static tables
                // are in, otherwise when they arrive.
                if (_initialized)
                    PopulateWaveDefenseSystemData();
                Initialize();
                break;
            case Type.WaveDefenseChallengeData:
                _dataContainer.AddOrUpdateWaveDefenseChallenge(WaveDefenseChallengeDataResponse.Parser.ParseFrom(entityGroup.Group).WaveDefenseChallenge);
                break;
        }
    }

    public override void Stop() => _hasStopped = true;

    protected override void RegisterEvents(ServerContext ctx)
    {
        Hear(ref WaveDefenseEvents.ChallengeAddedEvent, OnChallengeAdded);
        Hear(ref WaveDefenseEvents.ChallengeRemovedEvent, OnChallengeRemoved);
        Hear(ref WaveDefenseEvents.ObjectViewerClosedEvent, _dataContainer.ClearFetchedChallenge);
        // The same three types that ParseBinaryObject handles; a new one needs both an entry here
        // and a case there.
        if (ctx.Internals.ModelRegistry is GameServerModelRegistry registry)
            registry.TryRegisterDataContainer(this, Type.WaveDefenseStaticData, Type.WaveDefenseSyncData, Type.WaveDefenseChallengeData);
        else
            Debug.LogError("[WaveDefenseService] Failed to register data container, modelRegistry is invalid!");
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        if (CurrentWaveDefense != null)
            CurrentWaveDefense.StatusUpdatedEvent -= OnStatusUpdated;
    }

    protected override void Tick()
    {
        // The gate is set in Initialize with a step of 1 on the same real-time clock. While it
        // refuses, gathered news waits for a later tick.
        if (!_gateKeeper.CanPass((float)Clock.RealTime))
            return;
        // News goes out before the container's own tick, so whatever that tick adds to the batches
        // waits for the next pass or a pause.
        _eventContainer.FireEvents();
        _dataContainer.Tick();
    }

    protected override void OnApplicationPause(bool paused)
    {
        // Sends the gathered news without asking the gate, so it isn't held until the application
        // comes back.
        if (paused)
            _eventContainer.FireEvents();
        else
            OnResume();
    }

    /// <summary>Between two sessions there is nothing to ask: a refusal would end the login, and an answer would bring what is the player's before the tables that explain it.</summary>
    void OnResume()
    {
        if (!Initialized || _hasStopped)
            return;

        CallWaveDefenseSync();
        if (CurrentWaveDefense == null)
            return;

        GetWaveDefenseChallenge(null, new CallbackContainer<bool>(isKnown =>
        {
            // A failed question proves nothing, so the star is kept. Only a successful one that
            // leaves no CurrentChallenge means that the player is out, for example because the
            // defense ended during the pause.
            if (!isKnown || CurrentWaveDefense == null || _dataContainer.CurrentChallenge != null)
                return;
            Unsubscribe();
            ClearCurrentWaveDefense();
            WaveDefenseEvents.TriggerLeftChallengeEvent();
        }, null));
    }

    void Initialize()
    {
        // Called after either reply, in whichever order they come: the first call finds one flag
        // down and returns, the second goes on.
        if (_initialized || !_syncDataReceived || !_staticDataReceived)
            return;

        (_initialized, _initializing) = (true, false);
        _gateKeeper.Initialize(DefaultTickStep, (float)Clock.RealTime);
        // The stars get their specs before the player's challenge is requested, so its reply meets
        // completed stars.
        PopulateWaveDefenseSystemData();
        GetWaveDefenseChallenge(null, null);
        // Without the realtime service the feature still counts as initialized; it then learns of
        // changes from syncs and requests alone.
        if (RealtimeService is not { } pushes)
            return;

        pushes.SubscribeToChannel(WaveDefenseGlobalChannelName);
        pushes.RegisterDataByTargetListener("wave_defense_system:update", HandleWaveDefenseStatusRTCUpdate);
        pushes.RegisterDataByTargetListener("wave_defense_challenge:update", HandleWaveDefenseChallengeRTCUpdate);
        pushes.RegisterDataByTargetListener("wave_defense_system:ended", HandleWaveDefenseEndedRTCUpdate);
    }

    /// <summary>What awaits the player at a star is another challenge after each victory, and with each leader.</summary>
    void PopulateWaveDefenseSystemData()
    {
        // Picks the stars whose spec doesn't fit their challenge. With spec 5 and ChallengeId 6 a
        // star is completed anew, with 6 and 6 it is skipped, and one without a spec is always
        // picked because null equals no id.
        foreach (var waveDefense in _dataContainer.WaveDefenses.Values.Where(static waveDefense => waveDefense.ChallengeSpec?.Id != waveDefense.ChallengeId))
        {
            if (TryGetChallengeSpec(waveDefense.ChallengeId, out var challenge))
            {
                // Can be null, when the challenge names no price or its resource has no spec; the
                // star then gets no cost.
                waveDefense.SetCostData(GetCostData(challenge));
                waveDefense.SetChallengeSpec(challenge);
            }

            if (TryGetWavesSpec(waveDefense.ChallengeId, out var waves))
                waveDefense.SetWavesSpec(waves);
            if (TryGetWaveRewardSpec(waveDefense.ChallengeId, out var rewards))
                waveDefense.SetWaveRewardSpec(rewards);
            _dataContainer.AddOrUpdateWaveDefenseSystem(waveDefense);
        }
    }

    void HandleWaveDefenseStatusRTCUpdate(RealtimeDataPayload payload)
    {
        // The pushed state can bring new stars or another ChallengeId, so the specs are matched
        // again right after parsing.
        _dataContainer.ParseWaveDefenseStateJson(payload, IncrementalJsonParsing, GameWorldService);
        PopulateWaveDefenseSystemData();
    }

    void HandleWaveDefenseChallengeRTCUpdate(RealtimeDataPayload payload) => _dataContainer.ParseWaveDefenseChallengeJson(payload, IncrementalJsonParsing);

    void HandleWaveDefenseEndedRTCUpdate(RealtimeDataPayload payload)
    {
        // The end of a defense matters only to a player with a challenge; for others the push is
        // dropped unread.
        if (_dataContainer.CurrentChallenge == null)
            return;
        // Left before the end is parsed, while CurrentWaveDefense still gives the system id for
        // the channel name.
        Unsubscribe();
        _dataContainer.ParseWaveDefenseEndJson(payload, IncrementalJsonParsing);
    }

    void OnChallengeAdded()
    {
        if (_dataContainer.CurrentChallenge is { } challenge)
            RealtimeService?.SubscribeToChannel(ChannelOf(challenge.SystemId));
    }

    void OnChallengeRemoved()
    {
        // Cleared first, so that listeners to the ended event are told after the star has been let
        // go.
        ClearCurrentWaveDefense();
        WaveDefenseEvents.TriggerWaveDefenseEndedEvent();
    }

    void OnStatusUpdated()
    {
        // Other status changes raise nothing. The handler is attached to a star in
        // CreateOrJoinWaveDefense, so this reports the start of a defense that the player asked to
        // join.
        if (CurrentWaveDefense?.Status == WaveDefenseStatus.OnGoing)
            WaveDefenseEvents.TriggerWaveDefenseStartedEvent();
    }

    void ClearCurrentWaveDefense()
    {
        if (CurrentWaveDefense is not { } waveDefense)
            return;
        // The handler comes off before the challenge is set to null, so a status change caused by
        // that can't reach OnStatusUpdated. The container forgets the star last.
        waveDefense.StatusUpdatedEvent -= OnStatusUpdated;
        waveDefense.UpdateWaveDefenseChallenge(null);
        _dataContainer.ClearCurrentWaveDefense();
    }

    void Unsubscribe()
    {
        if (CurrentWaveDefense != null)
            RealtimeService?.UnsubscribeFromChannel(ChannelOf(CurrentWaveDefense.SystemId));
    }

    /// <summary>
    /// System 42 gives "wave_defense:42". The invariant culture keeps the name the same on every
    /// device.
    /// </summary>
    static string ChannelOf(long system) => string.Format(CultureInfo.InvariantCulture, WaveDefenseChannelName, system);
}
