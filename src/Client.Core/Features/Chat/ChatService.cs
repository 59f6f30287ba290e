using System;
using System.Globalization;
using System.Linq;

namespace Vantro.OrvexPlatform.Services;

/// <summary>
/// The way of a line from one player to others, and what was said before. Channels are known by their names, whose first four
/// letters say what kind they are.
/// </summary>
public partial class ChatService : BasePlatformService
{
    const string NotInChannel = "Not in channel";

    string[] _joinedChannels = [];

    /// <summary>Null when the server may have forgotten them.</summary>
    string[]? _serverSentJoinedChannels = [];

    /// <summary>The channel is open, or on its way.</summary>
    bool _initDone;

    public ChatService(ServerContext ctx, string product) : base(ctx, product)
    {
    }

    /// <summary>What the next line of the player will be known by until the server has taken it.</summary>
    public int NextMessageNumber { get; private set; } = 1;

    PlatformRealtimeService? Realtime => Services.GetService<PlatformRealtimeService>();
    UserProfileService? Profiles => Services.GetService<UserProfileService>();
    AllianceServerService? Alliances => Services.GetService<AllianceServerService>();
    UserProfile? LocalProfile => Profiles?.GetLocalUserProfile();
    string? LocalUserId => LocalProfile?.UserId;
    bool IsConnected => Realtime?.PersistentConnectionState == GSPersistentConnectionState.Connected;

    /// <summary>Listens to these channels and to no others. The first call opens the connection.</summary>
    public void JoinChannels(string[] channels)
    {
        _joinedChannels = channels;
        if (!_initDone)
            InitMessageReceiveChannel();
        SendChannelListToServer();
    }

    /// <summary>The line as it was written, at once. What the server made of it comes like everybody's lines.</summary>
    /// <param name="callback">Gets null when the line was taken.</param>
    public Message? SendMessage(string channelID, string message, CallbackContainer<string>? callback)
    {
        if (LocalProfile is not { } sender)
            return null;

        var number = NextMessageNumber++;
        var request = CreateRequest<PostRequest>(GamePlatformEndpoints.CHAT_SEND_MESSAGE);
        request.Body = JsonParse.ToJson(new SendMessageRequest { ChannelID = channelID, MessageText = ArabicRuns.Turn(message), ClientMessageNumber = number }, false);
        var written = NewMessage(sender, number, channelID, message, null);
        Dispatcher.DispatchRequest(request, succeeded =>
        {
            var (id, filtered) = (Models.TakeVolatileModel<ChatMessageIdResponse>()?.MessageId, Models.TakeVolatileModel<ChatFilteredMessageResponse>()?.Message);
            if (!succeeded)
                Refuse(Errors.FetchError(request.Uid));
            else if (id != null)
                Take(NewMessage(sender, number, channelID, filtered == null ? message : ArabicRuns.Turn(filtered), id));
            else
                FindSent(written, Take, Refuse);
        }, null, CallbackErrorHandling.LeaveToCaller);
        return written;

        void Take(Message taken)
        {
            if (ChannelActivelyListened(channelID))
                ParseAndSendMessageToListeners(taken);
            callback?.OnSuccess?.Invoke(null!);
        }

        void Refuse(GSError? error)
        {
            callback?.OnError?.Invoke(error);
            if (error?.Message?.StartsWith(NotInChannel, StringComparison.Ordinal) != true)
                return;
            _serverSentJoinedChannels = null;
            SendChannelListToServer();
        }
    }

    /// <summary>What was said before a line, oldest first; without one the latest.</summary>
    public void GetMessageHistory(string channelID, Message? lastMessage, int numberOfMessages, CallbackContainer<Message[]> callback)
    {
        var request = CreateRequest<GetRequest>(GamePlatformEndpoints.CHAT_GET_HISTORY, channelID);
        request.AddParam("limit", numberOfMessages.ToString(CultureInfo.InvariantCulture));
        if (lastMessage != null)
            request.AddParam("until", lastMessage.TimeStampDouble.ToString("R", CultureInfo.InvariantCulture));
        Query(request, callback, () =>
        {
            var messages = Models.TakeVolatileModel<ChatHistoryAssignments>()?.ChatHistoryItems?.Messeges ?? [];
            Array.ForEach(messages, TakeIn);
            return messages;
        }, "ChatHistoryParser", CallbackErrorHandling.LeaveToCaller);
    }

    /// <summary>An answer that doesn't name the line says nothing about it: what was said in the channel does.</summary>
    void FindSent(Message written, Action<Message> onFound, Action<GSError?> onMissing) => GetMessageHistory(written.ChannelID, null, LocalCacheSize, new CallbackContainer<Message[]>(said =>
    {
        if (Array.FindLast(said, line => line.IsCopyOf(written)) is { } found)
            onFound(found);
        else
            onMissing(null);
    }, error => onMissing(error)));

    protected override void Init() => serviceEndpointKey = GamePlatformEndpoints.CHAT_SERVICE_URL_KEY;

    protected override void Tick()
    {
        base.Tick();
        if (_eventContainer.ShouldFireEvents())
            _eventContainer.FireEvents();
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (!paused && _initDone)
            Dispatcher.SessionId = _accountService.GetMasterSessionId();
    }

    protected override void OnApplicationQuit()
    {
        if (_initDone)
            SaveLocalHistory();
    }

    void InitMessageReceiveChannel()
    {
        _initDone = true;
        LoadLocalHistory();
        if (Realtime is { } realtime)
        {
            realtime.OnConnectionOpened -= OnConnectionOpened;
            realtime.OnConnectionOpened += OnConnectionOpened;
            realtime.OnRTCRawDataReceived -= RTCRawParser;
            realtime.OnRTCRawDataReceived += RTCRawParser;
            NetworkCoreEvents.PersistentConnectionStateChangedEvent += PersistentConnectionStateChangedEventHandler;
            realtime.Start(LocalUserId);
            // The channel may have been opened before by somebody else.
            RequestMissingMessages();
        }

        UpdateMutedPlayerList();
    }

    void OnConnectionOpened()
    {
        SendChannelListToServer();
        RequestMissingMessages();
    }

    void PersistentConnectionStateChangedEventHandler(WebSocketsBase service, GSPersistentConnectionState state)
    {
        if (service == Realtime && state != GSPersistentConnectionState.Disconnected)
            _serverSentJoinedChannels = null;
    }

    void SendChannelListToServer()
    {
        if (!IsConnected || _serverSentJoinedChannels is { } sent && sent.Length == _joinedChannels.Length && _joinedChannels.All(sent.Contains))
            return;

        var request = CreateRequest<PostRequest>(GamePlatformEndpoints.CHAT_SET_CHANNELS);
        request.Body = JsonParse.ToJson(new JoinChannelRequest { Channels = _joinedChannels }, false);
        _serverSentJoinedChannels = _joinedChannels;
        Dispatcher.DispatchRequest(request, succeeded =>
        {
            if (!succeeded)
                _serverSentJoinedChannels = null;
        }, null, CallbackErrorHandling.LeaveToCaller);
    }

    /// <summary>Asks for lines that were missed; they come one by one, like new ones.</summary>
    void RequestMissingMessages()
    {
        var last = LastSync;
        if (!IsConnected || last.Length == 0)
            return;

        var request = CreateRequest<GetRequest>(GamePlatformEndpoints.CHAT_SYNC);
        request.AddParam("last_sync", last);
        Dispatcher.DispatchRequest(request, static _ => { }, null, CallbackErrorHandling.LeaveToCaller);
    }

    /// <param name="places">What follows the local player's id in the path.</param>
    T CreateRequest<T>(string path, params string[] places) where T : HttpRequest
    {
        var request = CreateRequest<T>(Fill(path, [LocalUserId!, .. places]), path, RequestDispatcher.DataType.Unspecified, RequestDispatcher.DataType.Unspecified);
        request.Headers[PlatformServer.CONTENT_TYPE_HEADER] = "application/json";
        return request;
    }

    static Message NewMessage(UserProfile sender, int number, string channel, string text, string? id)
    {
        var now = DateTimeUtils.UtcNow;
        return new Message(sender, number, channel, text, DateTimeUtils.ToUnix(now), id) { TimeStampDouble = (now - DateTimeUtils.UnixEpoch).TotalSeconds };
    }
}
