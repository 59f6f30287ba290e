/*
 * Keeps the channel subscriptions of the game server's push connection and hands the pushes to
 * listeners. Subscribing and unsubscribing only put a channel into a batch; Tick sends a due batch
 * as one request while connected, and the server's answer then changes the set of subscribed
 * channels. When the connection is lost, that set goes back into the batch to be subscribed again.
 * Pushes arrive as RealtimeData models and are told first by data type, then by target.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Networking.RTC;

/// <summary>
/// The game server's pushes. Features subscribe to channels and listen for the keys of what is pushed there.
/// </summary>
public class RealtimeService : WebSocketsBase
{
    public delegate void OnRTCDataReceived(RealtimeDataPayload payload);

    public static readonly string WEBSOCKET_IDENTIFIER = "GS_WEBSOCKET";

    readonly Dictionary<string, OnRTCDataReceived> _rtcDataByTypeListeners = new();
    readonly Dictionary<string, OnRTCDataReceived> _rtcDataByTargetListeners = new();
    /// <summary>
    /// What the server has agreed to on this connection. A channel enters or leaves with the answer
    /// to its request, not with the call that asked for it.
    /// </summary>
    readonly HashSet<string> _subscribedChannels = new();
    readonly ChannelBatch _subscribing = new();
    readonly ChannelBatch _unsubscribing = new();

    /// <summary>Counts the connections that were lost. The server forgets the channels of each.</summary>
    int _losses;

    public RealtimeService(ServerContext ctx) : base(ctx) => _connectivityID = DefaultConnectivityIDs.GAME_RTC;

    public GSPersistentConnectionState ConnectionState { get; private set; }
    public bool Connected => ConnectionState == GSPersistentConnectionState.Connected;

    public void SubscribeToChannel(string channelId) => Move(channelId, _unsubscribing, _subscribing);

    public void UnsubscribeFromChannel(string channelId) => Move(channelId, _subscribing, _unsubscribing);

    public void UnsubscribeFromChannels(IList<string>? channelIds)
    {
        foreach (string channel in channelIds ?? [])
            UnsubscribeFromChannel(channel);
    }

    public bool IsSubscribedToChannel(string channelId) => _subscribedChannels.Contains(channelId);

    public void RegisterDataByTypeListener(string dataType, OnRTCDataReceived listener) => Register(_rtcDataByTypeListeners, dataType, listener);

    /// <param name="target">What is pushed, as "starbase:update".</param>
    public void RegisterDataByTargetListener(string target, OnRTCDataReceived listener) => Register(_rtcDataByTargetListeners, target, listener);

    protected override void Tick()
    {
        base.Tick();
        // Channels can be asked for without a connection; they wait in their batches until there
        // is one.
        if (!Connected)
            return;
        // IsDue is false while the batch's request is out, so each batch has one under way at
        // most. The two don't wait for each other.
        if (_subscribing.IsDue)
            Send(GameServerEndpoints.RTC_CHANNEL_SUBSCRIBE, _subscribing, _subscribedChannels.UnionWith,
                "RealTimeService:: Failed to subscribe to RTC channels: {0}. Error: {1}");
        if (_unsubscribing.IsDue)
            Send(GameServerEndpoints.RTC_CHANNEL_UNSUBSCRIBE, _unsubscribing, _subscribedChannels.ExceptWith,
                "RealTimeService:: Failed to unsubscribe from the RTC. Error: {1}. Channels: {0}");
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        Models.RegisterModelListener<RealtimeData>(HandleRealtimeDataReceived);
        Hear(ref NetworkCoreEvents.PersistentConnectionStateChangedEvent, PersistentConnectionStateChangedEventHandler);
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        Models.UnregisterModelListener<RealtimeData>(HandleRealtimeDataReceived);
    }

    protected override void HandleConnectionData(byte[] connectionData) => HandleAsReply(connectionData, RequestDispatcher.DataType.JSON);

    void HandleRealtimeDataReceived(GSModel data)
    {
        if (data is not RealtimeData { Payload: { } payloads })
        {
            Debug.LogError("Game Server RTC data contains data but no payload");
            return;
        }
        foreach (RealtimeDataPayload payload in payloads)
        {
            if (payload == null)
            {
                // Skipped alone, so that the payloads after it still arrive.
                Debug.LogError("Game Server RTC data contains a payload that is null and therefore ignored");
                continue;
            }
            Tell(_rtcDataByTypeListeners, payload.DataType, payload);
            Tell(_rtcDataByTargetListeners, payload.Target, payload);
        }
    }

    void PersistentConnectionStateChangedEventHandler(WebSocketsBase service, GSPersistentConnectionState state)
    {
        // The event names the websocket it is about, and another one's changes mean nothing here.
        if (service != this)
            return;
        ConnectionState = state;
        if (state is GSPersistentConnectionState.Connecting or GSPersistentConnectionState.Connected)
            return;
        // States other than Connecting and Connected count as a loss. Several in a row count
        // several times, which does no harm, as Send only asks whether the number is still the
        // same.
        _losses++;
        // Has to come before Clear, or nothing would be left to subscribe again on the next
        // connection.
        foreach (string channel in _subscribedChannels)
            _subscribing.Add(channel);
        _subscribedChannels.Clear();
    }

    void Send(string path, ChannelBatch batch, Action<IEnumerable<string>> apply, string failure)
    {
        List<string> channels = batch.Begin();
        // Kept to tell, when the answer comes, whether the connection of that time still stands.
        int losses = _losses;
        PostRequest request = Dispatcher.PostToGame(path, SyncLevel.None, new RTCSubscriptionRequest { Channels = channels });
        Dispatcher.DispatchRequest(request, success =>
        {
            // A success from before a loss is worth nothing, as the server has forgotten the
            // channels since. Sent at 0 losses and answered at 1, the channels stay pending and
            // can go out again without a delay.
            if (success && losses != _losses)
            {
                batch.Forget();
                return;
            }
            if (success)
            {
                // Applies the channels that were sent. One that was added while the request was
                // out stays pending for the next.
                apply(channels);
                batch.Succeed();
                return;
            }
            GSError? error = Errors.FetchError(request.Uid);
            // An error that has moved isn't logged, but the batch waits and tries again as after
            // any other failure. A missing error is logged as undefined.
            if (error is not { HasMoved: true })
                Debug.LogErrorFormat(failure, string.Join(", ", channels), error?.ToString() ?? "Undefined error");
            batch.Fail();
        });
    }

    /// <summary>
    /// The last call wins: subscribing to a channel and unsubscribing before the next tick leaves
    /// just the unsubscribing to send. A null or empty channel is ignored.
    /// </summary>
    static void Move(string channel, ChannelBatch from, ChannelBatch to)
    {
        if (string.IsNullOrEmpty(channel))
            return;
        from.Remove(channel);
        to.Add(channel);
    }

    /// <summary>
    /// Subtracting before adding holds a listener once for each key, however often it registers. A
    /// new key starts from null, which both operators accept.
    /// </summary>
    static void Register(Dictionary<string, OnRTCDataReceived> listeners, string key, OnRTCDataReceived listener) =>
        listeners[key] = listeners.GetValueOrDefault(key) - listener + listener;

    static void Tell(Dictionary<string, OnRTCDataReceived> listeners, string? key, RealtimeDataPayload payload)
    {
        // A dictionary lookup throws on a null key, and a payload may lack its type or target. A
        // key without listeners is passed over silently.
        if (key != null)
            listeners.GetValueOrDefault(key)?.RaiseBy(listener => listener(payload));
    }
}
