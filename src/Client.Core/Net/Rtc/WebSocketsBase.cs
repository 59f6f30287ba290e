using System;
using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;

namespace Vantro.Networking.Core;

/// <summary>
/// A push channel of a server. It connects again by itself, later and later after failures, and drops a connection on which
/// pings stay without an answer. It stays open while the window is minimised: a desktop's game runs on, and tells what it hears.
/// </summary>
public abstract class WebSocketsBase : GSService
{
    public delegate void OnConnectionOpenedHandle();

    const int MaxReconnectDelaySeconds = 7;

    readonly PingRecord _pings = new();
    readonly string _loggerHeader;

    /// <summary>The source of this channel's connectivity events; derived classes set it.</summary>
    protected int _connectivityID;

    WebSocketClient? _webSocket;

    /// <summary>Stands for the request of every message. Set with the connection that they come through.</summary>
    HttpRequest _fakeConnectionRequest = null!;
    string _endpoint = "";
    string _userId = "";
    string _identifier = "";
    bool _proxy;
    bool _isSilent;
    bool _sessionInvalid;
    bool _applicationTerminating;
    int _retries;

    /// <summary>Real seconds: the server's clock may jump when it is measured anew.</summary>
    double _nextAttemptTime;

    protected WebSocketsBase(ServerContext ctx) : base(ctx) => _loggerHeader = GetType().Name;

    public event OnConnectionOpenedHandle? OnConnectionOpened;

    /// <summary>Takes effect with the next connection, so the current one is closed.</summary>
    public bool Proxy
    {
        get => _proxy;
        set
        {
            _proxy = value;
            CloseSocket();
        }
    }

    public string ProxyUrl { get; set; } = "";
    public bool Initialized => _webSocket != null;
    public GSPersistentConnectionState PersistentConnectionState { get; private set; }

    /// <summary>Why the last connection ended.</summary>
    public string? StatusMessage { get; private set; }

    public ushort StatusCode { get; private set; }

    /// <summary>The address, without its session id.</summary>
    public string WebSocketUrl => SecretMask.Apply(_webSocket?.Url.ToString()) ?? "";

    protected ConnectivityService? ConnectivityService => Services.GetService<ConnectivityService>();

    bool MayConnect => !_sessionInvalid && !_applicationTerminating;

    public virtual void Initialise(string endpoint, string userId, string identifier)
    {
        if (_webSocket != null || !MayConnect)
            return;
        _endpoint = endpoint;
        _userId = userId;
        _identifier = identifier;
        _webSocket = new WebSocketClient($"{endpoint}/ws/{userId}?session_id={Dispatcher.SessionId}")
        {
            WaitTime = PingRecord.Timeout,
            Proxy = _proxy ? new Uri(ProxyUrl) : null,
        };
        string address = endpoint.StartsWith("ws", StringComparison.OrdinalIgnoreCase) ? "http" + endpoint[2..] : endpoint;
        _fakeConnectionRequest = new GetRequest(address, "ws/" + userId, null, SyncLevel.None);
        NetworkCoreEvents.OnGameSessionInvalidated += OnGameSessionInvalidated;
        SetState(GSPersistentConnectionState.Connecting);
        _webSocket.Connect();
    }

    public void CloseSocket()
    {
        if (_webSocket == null || PersistentConnectionState is GSPersistentConnectionState.Disconnecting or GSPersistentConnectionState.Disconnected)
            return;
        SetState(GSPersistentConnectionState.Disconnecting);
        _webSocket?.Close();
    }

    /// <summary>Gets each message, in the order in which they came.</summary>
    protected virtual void HandleConnectionData(byte[] connectionData)
    {
    }

    /// <summary>Takes in a message as if it were the reply to a request.</summary>
    protected void HandleAsReply(byte[] message, RequestDispatcher.DataType type)
    {
        var headers = new Dictionary<string, string> { [RequestDispatcher.ContentTypeHeader] = RequestDispatcher.MapDataTypeToHeader(type) ?? "" };
        PayloadProcessor.HandleHttpResponse(new HttpResponse(_fakeConnectionRequest, 200L, new MemoryStream(message), headers), static _ => { }, null,
            CallbackErrorHandling.Ignore);
    }

    protected override void Tick()
    {
        if (_webSocket == null && CanReconnect())
            Initialise(_endpoint, _userId, _identifier);
        if (_webSocket == null)
            return;
        // Asked before the messages are taken: what came before the end is heard.
        WebSocketClient.ReadyState ready = _webSocket.State;
        while (_webSocket != null && _webSocket.TryReceive(out byte[]? message))
        {
            if (message.Length > 0)
                HandleConnectionData(message);
            else
                Debug.LogErrorFormat("{0}: Receiving an empty message on socket. [Url {1}]", _loggerHeader, WebSocketUrl);
        }
        if (ready == WebSocketClient.ReadyState.Closed)
            TearDown();
        else if (ready == WebSocketClient.ReadyState.Open)
            TickConnection();
    }

    protected override void OnApplicationQuit()
    {
        _applicationTerminating = true;
        CloseSocket();
    }

    void OnGameSessionInvalidated()
    {
        _sessionInvalid = true;
        CloseSocket();
    }

    void TickConnection()
    {
        if (PersistentConnectionState == GSPersistentConnectionState.Connecting)
        {
            _retries = 0;
            SetState(GSPersistentConnectionState.Connected);
            OnConnectionOpened?.RaiseBy(listener => listener());
        }
        if (_webSocket == null || PersistentConnectionState != GSPersistentConnectionState.Connected)
            return;
        if (_pings.TryFinish(out TimeSpan roundTrip))
        {
            ConnectivityEvent ping = ConnectivityEvent.Get(_connectivityID, out PingConnectivityEventData data);
            data.Ping = (float)roundTrip.TotalMilliseconds;
            ConnectivityEvents.LogEvent(ping);
        }
        SetSilent(_pings.WasLastMissed);
        if (_pings.HasFailed)
            CloseSocket();
        else if (_pings.IsDue)
            _pings.Start(_webSocket);
    }

    void TearDown()
    {
        // Whoever was told of a message may have closed it.
        if (_webSocket == null)
            return;

        (StatusCode, StatusMessage) = (_webSocket.CloseCode, _webSocket.CloseReason);
        if (StatusCode != WebSocketClient.NormalClosure && PersistentConnectionState != GSPersistentConnectionState.Disconnecting)
            Debug.LogErrorFormat("{0}: WebSocket got error: {1} - {2}", _loggerHeader, WebSocketUrl, StatusMessage);
        _webSocket = null;
        _pings.Reset();
        SetSilent(false);
        SetState(GSPersistentConnectionState.Disconnected);
    }

    bool CanReconnect()
    {
        if (!MayConnect || ConnectivityService?.GetLastConnectivityReport() is { Reachability: NetworkReachability.NotReachable, Status: not ConnectivityService.ConnectivityStatus.NotTested })
            return false;
        double now = Clock.RealTime;
        if (now <= _nextAttemptTime)
            return false;
        _nextAttemptTime = now + DelayCalculator.ExponentialDelay(++_retries, MaxReconnectDelaySeconds).TotalSeconds;
        return !string.IsNullOrEmpty(_userId);
    }

    void SetState(GSPersistentConnectionState state)
    {
        if (state == PersistentConnectionState)
            return;
        PersistentConnectionState = state;
        NetworkCoreEvents.TriggerPersistentStateChange(this, state);
        ConnectivityEvent change = ConnectivityEvent.Get(_connectivityID, out ConnectionStateConnectivityEventData data);
        data.State = (ConnectionState)state;
        ConnectivityEvents.LogEvent(change);
    }

    void SetSilent(bool isSilent)
    {
        if (isSilent == _isSilent)
            return;
        _isSilent = isSilent;
        ConnectivityEvent change = ConnectivityEvent.Get(_connectivityID, out ConnectionHealthConnectivityEventData data);
        data.State = isSilent ? ConnectionHealth.Unhealthy : ConnectionHealth.Healthy;
        ConnectivityEvents.LogEvent(change);
    }

    /// <summary>The pings of one connection.</summary>
    sealed class PingRecord
    {
        public static readonly TimeSpan Timeout = TimeSpan.FromSeconds(2);

        static readonly TimeSpan TimeBetween = TimeSpan.FromSeconds(5);

        const int MaxFailCount = 3;

        Task<TimeSpan?>? _current;
        DateTimeOffset _last;
        int _failCount;

        public bool WasLastMissed => _failCount > 0;
        public bool HasFailed => _failCount >= MaxFailCount;
        public bool IsDue => _current == null && Clock.Source.GetUtcNow() - _last > TimeBetween;

        public void Start(WebSocketClient socket) => _current = socket.Ping();

        /// <summary>True when a ping was answered since the last call.</summary>
        public bool TryFinish(out TimeSpan roundTrip)
        {
            roundTrip = default;
            if (_current is not { IsCompleted: true })
                return false;
            TimeSpan? result = _current.Result;
            _current = null;
            _last = Clock.Source.GetUtcNow();
            _failCount = result == null ? _failCount + 1 : 0;
            roundTrip = result ?? default;
            return result != null;
        }

        public void Reset() => (_current, _last, _failCount) = (null, default, 0);
    }
}
