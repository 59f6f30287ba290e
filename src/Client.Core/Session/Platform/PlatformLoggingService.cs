using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Services;

/// <summary>Posts the client's log messages to the collector, ten at a time. A batch that fails is lost.</summary>
public class PlatformLoggingService : BasePlatformService
{
    static readonly int MaxSendMessageCount = 10;
    static readonly int MaxMessageBacklogSize = 200;

    readonly IHttpClient _httpClient;
    readonly Queue<PlatformLogMessage> _messageBacklog = new(MaxMessageBacklogSize);
    Routine? _sendRoutine;

    public PlatformLoggingService(ServerContext ctx, string productCode) : base(ctx, productCode) => _httpClient = ctx.Internals.NetworkClient;

    /// <summary>Comes with the address of the collector. Without it nothing is sent.</summary>
    public string LoggingApiKey { get; set; } = "";

    public bool SendingLogsInProgress { get; private set; }
    public int MessageBacklogCount => _messageBacklog.Count;

    public void Log(List<PlatformLogMessage>? messages)
    {
        if (messages == null || _messageBacklog.Count >= MaxMessageBacklogSize)
            return;
        foreach (PlatformLogMessage message in messages.Where(message => message != null))
            _messageBacklog.Enqueue(message);
    }

    public void SendMessages()
    {
        if (SendingLogsInProgress || _messageBacklog.Count == 0 || string.IsNullOrEmpty(LoggingApiKey))
            return;
        var batch = new List<PlatformLogMessage>(MaxSendMessageCount);
        while (batch.Count < MaxSendMessageCount && _messageBacklog.TryDequeue(out PlatformLogMessage? message))
            batch.Add(message);
        SendingLogsInProgress = true;
        _sendRoutine = Coroutine.StartCoroutine(ParseAndSendLogs(batch));
    }

    /// <summary>Keeps the newest that fit into one request.</summary>
    public void ClearExcessLogs()
    {
        while (_messageBacklog.Count > MaxSendMessageCount)
            _messageBacklog.Dequeue();
    }

    protected override void Init() => serviceEndpointKey = GamePlatformEndpoints.LOGGING_URL_KEY;

    protected override string GetVersion() => "";

    protected override void Tick()
    {
        base.Tick();
        SendMessages();
    }

    /// <summary>The batch is this routine's own, so it can be written on a worker.</summary>
    IEnumerator ParseAndSendLogs(List<PlatformLogMessage> batch)
    {
        PostRequest request = Dispatcher.GetDefaultPostRequest(serviceEndpointKey, "", null, SyncLevel.None, RequestDispatcher.DataType.JSON);
        request.Headers[PlatformServer.X_API_KEY_HEADER] = LoggingApiKey;
        string body = "";
        yield return ThreadSwitch.ToWorker;
        body = JsonParse.ToJson(batch, false);
        yield return ThreadSwitch.ToMain;
        request.Body = body;
        if (body == "")
            SendingLogsInProgress = false;
        else
            _httpClient.ExecuteRequest(request, OnSent, false);
    }

    void OnSent(HttpResponse response)
    {
        SendingLogsInProgress = false;

        // After the end of a session nothing goes out, and the next one begins without these messages.
        if (response.Error.Code == HTTPClientError.HTTPClientErrorCode.HTTPNotAllowed)
            return;
        if (response.ResponseCode is not (200 or 304))
            Debug.LogErrorFormat("PlatformLoggingService:ParseAndSendLogs() Failed to send messages to Platform Log Service ({0}:\"{1}\")\n\n\"{2}\"",
                response.ResponseCode, SecretMask.Apply(response.Body), SecretMask.Apply(((PostRequest)response.Request).Body));
    }
}
