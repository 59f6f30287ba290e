using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Services;

/// <summary>One field of what the platform server does. It knows its endpoint, and makes requests that carry the player's session.</summary>
public abstract class BasePlatformService : GSService
{
    public static int STATE_UNSTABLE_ERROR_PCT = 10;
    public static int STATE_FATAL_ERROR_PCT = 60;

    /// <summary>The dispatcher finds the base URL by this key.</summary>
    protected string serviceEndpointKey = "";

    protected readonly string _productCode;

    readonly PlatformState _state;
    AccountService? _accountServiceCached;

    protected BasePlatformService(ServerContext ctx, string product) : base(ctx)
    {
        _productCode = product;
        _state = new PlatformState(ctx, STATE_UNSTABLE_ERROR_PCT, STATE_FATAL_ERROR_PCT);
        Init();
    }

    public PlatformState.PlatformStates State => _state.CurrentState;

    protected AccountService _accountService => _accountServiceCached ??= Services.GetRequiredService<AccountService>();

    protected override void Tick()
    {
        if (_state.UpdateState())
            PlatformEvents.TriggerPlatformStateChange(State);
    }

    /// <summary>Sets the endpoint. Runs before the constructor of the service.</summary>
    protected virtual void Init()
    {
    }

    /// <summary>The first part of every path.</summary>
    protected virtual string GetVersion() => GamePlatformEndpoints.VERSION_1;

    /// <summary>A POST or a GET; null for any other class.</summary>
    protected T CreateRequest<T>(string path, string? rawPath, RequestDispatcher.DataType contentDataType, RequestDispatcher.DataType acceptDataType)
        where T : HttpRequest
    {
        HttpRequest? request = null;
        if (typeof(T) == typeof(PostRequest))
            request = Dispatcher.GetDefaultPostRequest(serviceEndpointKey, GetVersion() + path, rawPath, SyncLevel.None, contentDataType, acceptDataType);
        else if (typeof(T) == typeof(GetRequest))
            request = Dispatcher.GetDefaultGetRequest(serviceEndpointKey, GetVersion() + path, rawPath, SyncLevel.None, contentDataType);
        if (request != null && _accountService is { Authenticated: true } account)
            request.Headers[PlatformServer.AUTH_HEADER] = account.GetMasterSessionId();
        return (T)request!;
    }

    /// <summary>A POST of form fields to a path whose numbered places are filled.</summary>
    protected PostRequest CreateFormRequest(string path, string?[] places, Dictionary<string, string>? form = null)
    {
        var request = CreateRequest<PostRequest>(Fill(path, places), path, RequestDispatcher.DataType.Unspecified, RequestDispatcher.DataType.Unspecified);
        if (form != null)
            request.Body = Utils.GetUrlEncodedString(form);
        return request;
    }

    /// <summary>Each value stays one segment of the path, whatever letters it holds.</summary>
    protected static string Fill(string path, params string?[] values) =>
        string.Format(path, values.Select(value => (object)Uri.EscapeDataString(value ?? "")).ToArray());
}
