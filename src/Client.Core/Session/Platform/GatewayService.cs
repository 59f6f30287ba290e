using System;
using System.Collections.Generic;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Services;

/// <summary>Fetches which servers there are, whether they are open, and when texts last changed. Whoever asks meanwhile shares the answer.</summary>
public class GatewayService : BasePlatformService
{
    readonly List<CallbackContainer<int>> _inProgressCallbacks = new();
    readonly GatewayDataContainer _dataContainer = new();

    public GatewayService(ServerContext ctx, string productCode) : base(ctx, productCode)
    {
    }

    public ProductInfoHolder? GameInfo => _dataContainer.GameInfo;

    public bool IsGameInfoFresh(int maxFreshnessDuration) => _dataContainer.IsGameInfoFresh(maxFreshnessDuration);

    /// <param name="sendAccountId">The servers then say whether this player may move there.</param>
    public void RequestGameInfo(CallbackContainer<int> callbacks, bool sendAccountId)
    {
        const string path = GamePlatformEndpoints.GET_GAME_INFO;
        var request = CreateRequest<GetRequest>(Fill(path, _productCode), path, RequestDispatcher.DataType.ProtoBuff, RequestDispatcher.DataType.Unspecified);
        if (sendAccountId && _accountService is { Authenticated: true } account)
            request.AddParam("account_id", Uri.EscapeDataString(account.GetInstanceAccountId()));
        RequestGameInfoHelper(request, callbacks);
    }

    /// <summary>Asks another stack of servers; what was known is dropped.</summary>
    public void RequestGameInfoByUrl(string baseUrl, CallbackContainer<int> callbacks)
    {
        _dataContainer.GameInfo = null;
        const string path = GamePlatformEndpoints.GET_GAME_INFO;
        var request = new GetRequest(baseUrl, Fill(path, _productCode).TrimStart('/'), path, SyncLevel.None) { TimeoutPolicy = RequestTimeoutTolerance.REALLY_LONG };
        Dispatcher.AddDefaultHeaders(request, SyncLevel.None);
        if (RequestDispatcher.MapDataTypeToHeader(RequestDispatcher.DataType.ProtoBuff) is { } type)
            request.Headers[RequestDispatcher.ContentTypeHeader] = request.Headers[RequestDispatcher.AcceptHeader] = type;
        RequestGameInfoHelper(request, callbacks);
    }

    public void RequestGameInfoHelper(GetRequest request, CallbackContainer<int> callbacks)
    {
        _inProgressCallbacks.Add(callbacks);
        if (_inProgressCallbacks.Count > 1)
            return;
        request.EtagConfigData = new EtagConfigData { CacheBody = true };
        request.NeededRecords = [(int)EntityGroup.Types.Type.GameInfo];
        int generation = Dispatcher.Generation;
        Dispatcher.DispatchRequest(request, successful =>
        {
            if (generation != Dispatcher.Generation)
                return;
            GSError? error = successful ? null : Errors.FetchError(request.Uid);
            Askers().AnswerAll(asker =>
            {
                if (successful)
                    asker.OnSuccess?.Invoke(0);
                else
                    asker.OnError?.Invoke(error);
            });
            // Emptied at once, or whoever asks from now on would wait for an answer that has been.
            _inProgressCallbacks.Clear();
        }, null, CallbackErrorHandling.HandleError);

        // Whoever asks again from its callback is answered in the same round.
        IEnumerable<CallbackContainer<int>> Askers()
        {
            for (int i = 0; i < _inProgressCallbacks.Count; i++)
                yield return _inProgressCallbacks[i];
        }
    }

    protected override void Init() => serviceEndpointKey = GamePlatformEndpoints.GATEWAY_URL_KEY;

    protected override string GetVersion() => GamePlatformEndpoints.VERSION_2;

    protected override void RegisterEvents(ServerContext ctx)
    {
        ((PlatformModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(_dataContainer, EntityGroup.Types.Type.GameInfo);
    }
}
