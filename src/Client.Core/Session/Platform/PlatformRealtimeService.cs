using System.Text;

namespace Vantro.OrvexPlatform.Services;

/// <summary>The platform's pushes: chat lines as JSON, and replies that nobody asked for, which go the way of all replies.</summary>
public class PlatformRealtimeService : WebSocketsBase
{
    public delegate void OnRTCRawDataReceivedHandle(string json);
    public delegate void OnRTCRawProtobufDataReceivedHandle(byte[] data);

    public static readonly string WEBSOCKET_IDENTIFIER = "PLATFORM_WEBSOCKET";

    /// <summary>Stands for the address where there is no such channel.</summary>
    const string None = "NA";

    const byte JsonStart = (byte)'{';

    public PlatformRealtimeService(ServerContext ctx) : base(ctx) => _connectivityID = DefaultConnectivityIDs.PLATFORM_RTC;

    public event OnRTCRawDataReceivedHandle? OnRTCRawDataReceived;
    public event OnRTCRawProtobufDataReceivedHandle? OnRTCRawProtobufDataReceived;

    /// <summary>Opens the channel at the address that the settings name. One that is open stays.</summary>
    public void Start(string? userId)
    {
        if (!Dispatcher.Config.Endpoints.TryGetValue(GamePlatformEndpoints.CHAT_GATEWAY_URL_KEY, out var endpoint) || string.IsNullOrEmpty(endpoint) || endpoint == None)
            return;

        Dispatcher.SessionId = Services.GetRequiredService<AccountService>().GetMasterSessionId();
        Initialise(endpoint, userId ?? "", WEBSOCKET_IDENTIFIER);
    }

    protected override void HandleConnectionData(byte[] connectionData)
    {
        if (connectionData is not { Length: > 0 })
            return;

        if (connectionData[0] == JsonStart)
        {
            OnRTCRawDataReceived?.RaiseBy(listener => listener(Encoding.UTF8.GetString(connectionData)));
            return;
        }

        OnRTCRawProtobufDataReceived?.RaiseBy(listener => listener(connectionData));
        HandleAsReply(connectionData, RequestDispatcher.DataType.ProtoBuff);
    }
}
