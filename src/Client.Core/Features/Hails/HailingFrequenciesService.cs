/*
 * Sends the player's hails and takes in those of all fleets from two sources: realtime pushes and
 * the player's own fleets, once those are parsed. Both lead to Take, which drops repeats for own
 * fleets and puts the rest into the events container. Tick then fires what has gathered, so
 * listeners are called from there and not in the midst of parsing. The configuration of the hails
 * arrives separately, as static data through ParseBinaryObject.
 */
using System.Collections.Generic;
using System.Runtime.Serialization;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>Greetings between fleets.</summary>
public class HailingFrequenciesService(ServerContext ctx) : GSService(ctx), IBinaryDataContainer<EntityGroup, Type>
{
    const string SendTarget = "hailing_frequencies:send";

    readonly HailingFrequenciesEventsContainer _eventsContainer = new();

    /// <summary>The last one of each fleet of the player.</summary>
    readonly Dictionary<long, HailingFrequencySentData> _playersHails = new();
    HailingFrequenciesConfig? _hailingFrequenciesConfig;

    /// <summary>
    /// Looked up at first use, so constructing this service doesn't need the other one to be there
    /// yet.
    /// </summary>
    DeploymentService DeploymentService => field ??= Services.GetRequiredService<DeploymentService>();

    /// <summary>Called when whoever keeps the fleets has taken them.</summary>
    ParseCompletionListener OwnFleetsListener => field ??= new ParseCompletionListener { TypesToListenFor = [typeof(MyDeployedFleets)], Callback = OnOwnFleets };

    /// <summary>Null before the static data has come.</summary>
    public HailingFrequenciesConfig? GetHailingFrequenciesConfig() => _hailingFrequenciesConfig;

    /// <summary>Sends a greeting, which comes back as a push, like everybody's.</summary>
    public void SendHailingFrequency(long fleetId, long hailingFrequencyId) => Dispatch(
        Dispatcher.PostToGame(GameServerEndpoints.SEND_HAILING_FREQUENCIES, SyncLevel.None, new HailingFrequencySendRequest { HailingFrequencyId = hailingFrequencyId, FleetId = fleetId }),
        new CallbackContainer<bool>(static _ => { }, _ => Debug.LogErrorFormat(
            "[HailingFrequencies] <color=red>Send ERROR</color> | Fleet Id: {0} | HF: {1}", fleetId, hailingFrequencyId)),
        static () => true);

    /// <summary>
    /// Each arrival replaces the whole configuration; nothing is merged.
    /// </summary>
    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData) =>
        _hailingFrequenciesConfig = StaticSyncHailingFrequenciesConfResponse.Parser.ParseFrom(entityGroup.Group).HailingFrequenciesConfig;

    protected override void RegisterEvents(ServerContext ctx)
    {
        // The realtime service is optional: without it no pushes are heard, and hails come only
        // with the player's own fleets.
        Services.GetService<RealtimeService>()?.RegisterDataByTargetListener(SendTarget, OnPush);
        PayloadProcessor.RegisterParseCompletionListener(OwnFleetsListener);
        if (ctx.Internals.ModelRegistry is GameServerModelRegistry registry)
            registry.TryRegisterDataContainer(this, Type.HailingFreqConfig);
        else
            Debug.LogErrorFormat("[HailingFrequenciesService] Failed to register data container, modelRegistry is invalid!");
    }

    /// <summary>
    /// The property keeps the listener that it made first, so this hands back the very object that
    /// was registered.
    /// </summary>
    protected override void UnregisterEvents(ServerContext ctx) => PayloadProcessor.UnRegisterParseCompletionListener(OwnFleetsListener);

    protected override void Tick() => _eventsContainer.FireEvents();

    void OnPush(RealtimeDataPayload payload)
    {
        // An empty payload or one that can't be parsed is dropped without a word here.
        if (!string.IsNullOrEmpty(payload.Data) && RealtimeJsonHelper.TryParseJsonData<HailingFrequencySentDataJson>(false, payload.Data, out var hail))
            Take(hail);
    }

    void OnOwnFleets()
    {
        // Without a model of own fleets the loop runs over nothing.
        foreach (var (_, fleet) in Models.FetchModel<MyDeployedFleets>()?.Fleets ?? [])
        {
            if (fleet.LastHailingFrequencySent is not { } hail)
                continue;
            // Take finds the fleet and the last hail by this id, so it is set from the fleet that
            // carries the hail before handing it on.
            hail.FleetId = fleet.FleetId;
            Take(hail);
        }
    }

    void Take(HailingFrequencySentDataJson hail)
    {
        var sent = new HailingFrequencySentData(hail.FleetId, hail.HailingFrequencyId, hail.Timestamp);
        // Only fleets known as the player's own are checked for repeats; hails of others, and of
        // fleets that aren't deployed, go straight on. Say a push brings a hail of 12:00:05: it is
        // stored and announced. When the fleet then brings the same one, 12:00:05 is not later
        // than the stored time and it is dropped, while one of 12:00:09 passes and becomes the new
        // last.
        if (DeploymentService.GetDeployedFleet(hail.FleetId) is { IsLocalPlayer: true })
        {
            // One greeting comes with the fleet and as a push.
            if (_playersHails.TryGetValue(hail.FleetId, out var last) && sent.SentTime <= last.SentTime)
                return;
            _playersHails[hail.FleetId] = sent;
        }

        _eventsContainer.AddHailingFrequencySentData(sent);
    }

    /// <summary>
    /// The names in the DataMember attributes are the keys that go over the wire. The fields can be
    /// renamed freely, the keys can't.
    /// </summary>
    [DataContract]
    public struct HailingFrequencySendRequest
    {
        [DataMember(Name = "hf_id")] public long HailingFrequencyId;
        [DataMember(Name = "target_id")] public long FleetId;
    }
}
