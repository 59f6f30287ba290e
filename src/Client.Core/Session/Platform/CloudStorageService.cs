using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using System.Linq;
using System.Text;
using Vantro.Platform.Models;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Services;

/// <summary>
/// Keeps the player's files in a store that the client talks to directly, over links that the platform has signed. Links that
/// have run out are renewed on the way.
/// </summary>
public class CloudStorageService : BasePlatformService, IBinaryDataContainer<EntityGroup, EntityGroup.Types.Type>
{
    const string BinaryMimeType = "application/octet-stream";
    const string SessionIdentifier = "session_id";
    const string RumLoadId = "/cloud_storage/load";
    const string RumSaveId = "/cloud_storage/save";
    const string RumDeleteId = "/cloud_storage/delete";

    static readonly string[] SignedFields =
    [
        SignedPOSTData.KeyIdentifier, SignedPOSTData.AwsAccessKeyIdentifier, SignedPOSTData.AccessLevelIdentifier, SignedPOSTData.SecurityTokenIdentifier,
        SignedPOSTData.SignatureIdentifier, SignedPOSTData.PolicyIdentifier, SignedPOSTData.SuccessActionStatusIdentifier,
    ];

    /// <summary>The store can't be reached or has trouble. That there is no such file (404) is an answer.</summary>
    static readonly (long, int)[] _useLocalCacheOnS3Errors = new[] { 0, 401, 402, 403 }
        .Concat(Enumerable.Range(405, 13)).Concat(Enumerable.Range(500, 6))
        .Select(status => ((long)status, EtagConfigData.WildcardErrorCode)).ToArray();

    readonly IHttpClient _httpClient;
    FileSignedURLsHolder? _urls;

    /// <summary>All get the answer of the one request that is under way.</summary>
    List<CallbackContainer<int>> _waitingForUrls = [];

    public CloudStorageService(ServerContext ctx, string productCode) : base(ctx, productCode) => _httpClient = ctx.Internals.NetworkClient;

    delegate void FileOperation<T>(CallbackContainer<T> callbacks);

    public bool Ready => _accountService is { Authenticated: true };

    /// <summary>Bytes; 0 while there are no links.</summary>
    public uint MaxFileSize => _urls?.MaxFileSize ?? 0;

    public void GetStorageUrls(CallbackContainer<int> callbacks)
    {
        _waitingForUrls.Add(callbacks);
        if (_waitingForUrls.Count > 1)
            return;

        const string path = GamePlatformEndpoints.GET_SIGNED_URLS;
        var request = CreateRequest<PostRequest>(Fill(path, _accountService.GetInstanceAccountId()), path,
            RequestDispatcher.DataType.UrlEncoded, RequestDispatcher.DataType.ProtoBuff);
        request.OnRetry = callbacks.OnRetry;
        request.Body = Utils.GetUrlEncodedString(new Dictionary<string, string> { [SessionIdentifier] = _accountService.GetMasterSessionId() });
        Dispatcher.DispatchRequest(request, successful =>
        {
            var waiting = _waitingForUrls;
            _waitingForUrls = [];
            if (successful)
            {
                waiting.AnswerAll(static one => one.OnSuccess?.Invoke(0));
                return;
            }
            var error = Errors.FetchError(request.Uid) ?? new GSError { Message = "Failed to fetch storage Url" };
            waiting.AnswerAll(one => one.OnError?.Invoke(error));
        }, null, CallbackErrorHandling.HandleError);
    }

    public void Save(string key, byte[]? data, CallbackContainer<int> callbacks) =>
        Run("Save", data != null && !string.IsNullOrEmpty(key), callbacks, own => SaveHelper(key, data, own));

    /// <summary>The stream is only there during the callback.</summary>
    public void Load(string key, CallbackContainer<StreamResponseData> callbacks, bool useLocalCacheOnSomeErrors) =>
        Run("Load", !string.IsNullOrEmpty(key), callbacks, own => LoadHelper(key, own));

    public void Delete(string key, CallbackContainer<int> callbacks) =>
        Run("Delete", !string.IsNullOrEmpty(key), callbacks, own => DeleteHelper(key, own));

    /// <summary>Names the copy on this device. The links change, and players may share a device.</summary>
    public string GetUniqueLocalSerialisedCacheFilename(string key) => $"{key}_{_accountService.GetInstanceAccountId()}";

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type != EntityGroup.Types.Type.FileSignedUrls)
        {
            Debug.LogErrorFormat("CloudStorageDataContainer::ParseBinaryObject() - unsupported type ({0}) received.", entityGroup.Type);
            return;
        }
        _urls = FileSignedURLsHolder.Parser.ParseFrom(entityGroup.Group);
        _urls.Evaluate();
    }

    /// <summary>The copy on this device can't be read: the next load asks for the file itself.</summary>
    public void ForgetCopy(string key) => (_httpClient as IHttpClientCache)?.ForgetCachedResponse(new GetRequest("", "", RumLoadId, SyncLevel.None) { EtagConfigData = LocalCopy(key) });

    protected override void Init() => serviceEndpointKey = GamePlatformEndpoints.ACCOUNTS_URL_KEY;

    protected override void RegisterEvents(ServerContext ctx)
    {
        ((PlatformModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(this, EntityGroup.Types.Type.FileSignedUrls);
    }

    /// <summary>Sees to the links first, and once more when the store finds that they have run out.</summary>
    void Run<T>(string name, bool isValid, CallbackContainer<T> callbacks, FileOperation<T> operation)
    {
        if (!isValid)
        {
            callbacks.OnError?.Invoke(new S3Error("Invalid parameters"));
            return;
        }
        var renewing = new CallbackContainer<T>(callbacks.OnSuccess, error =>
        {
            if (error is S3Error { ErrorCode: S3ErrorCode.ExpiredToken })
                WithNewUrls(callbacks);
            else
                callbacks.OnError?.Invoke(error);
        }, callbacks.CallbackErrorHandling, callbacks.OnRetry);
        if (_urls == null || _urls.Expired)
            WithNewUrls(renewing);
        else
            operation(renewing);

        void WithNewUrls(CallbackContainer<T> then) => GetStorageUrls(new CallbackContainer<int>(_ => operation(then), error =>
        {
            Debug.LogErrorFormat($"CloudStorageService:{name}() Failed to refresh URL, reason: {{0}}", error);
            callbacks.OnError?.Invoke(error);
        }, callbacks.OnRetry));
    }

    void SaveHelper(string key, byte[]? data, CallbackContainer<int> callbacks)
    {
        SignedPOSTData? form = _urls?.GetSaveUrlData(key);
        if (!HasUrl("Save", key, form?.Url, callbacks))
            return;
        var request = new PostFormRequest(form.Url, "", RumSaveId, true, SignedPOSTData.FileIdentifier);
        foreach (string field in SignedFields)
        {
            form.TryGet(field, out string value);
            request.FormSections.Add(new MultipartFormSection(field, Encoding.UTF8.GetBytes(value)));
        }
        request.FormSections.Add(new MultipartFormSection(SignedPOSTData.ContentTypeIdentifier, Encoding.UTF8.GetBytes(BinaryMimeType)));
        request.FormSections.Add(new MultipartFormSection(SignedPOSTData.FileIdentifier, data, BinaryMimeType, key));
        request.EtagConfigData = LocalCopy(key);
        Execute("save", request, callbacks, code => code is 200 or 204 or 304, _ => 0);
    }

    void LoadHelper(string key, CallbackContainer<StreamResponseData> callbacks)
    {
        string? url = _urls?.GetLoadUrl(key);
        if (!HasUrl("Load", key, url, callbacks))
            return;
        EtagConfigData copy = LocalCopy(key);
        copy.ReturnLocalCacheIfFailureCodes = _useLocalCacheOnS3Errors;
        var request = new GetRequest(url, "", RumLoadId, SyncLevel.None) { EtagConfigData = copy };
        Execute("load", request, callbacks, code => code is 200 or 304, response => new StreamResponseData
        {
            DataStream = response.ResponseStream ?? Stream.Null,
            DidSerialisedCacheErrorOverrideOccur = response.Error.Is(HTTPClientError.HTTPClientErrorCode.SerialisedCacheError),
            IsKnown = response.ResponseCode == 304 && !response.Error.IsError,
        });
    }

    void DeleteHelper(string key, CallbackContainer<int> callbacks)
    {
        string? url = _urls?.GetDeleteUrl(key);
        if (HasUrl("Delete", key, url, callbacks))
            Execute("delete", new DeleteRequest(url, "", RumDeleteId), callbacks, code => code is 200 or 204 or 304, _ => 0);
    }

    EtagConfigData LocalCopy(string key) => new() { CacheBody = true, CachedResponseFilenameOverride = GetUniqueLocalSerialisedCacheFilename(key) };

    bool HasUrl<T>(string operation, string key, [NotNullWhen(true)] string? url, CallbackContainer<T> callbacks)
    {
        if (!string.IsNullOrEmpty(url))
            return true;
        string reason = _urls == null ? "we dont have any signed URLs yet." : "we could not find any signed URLs for that file.";
        string message = $"CloudStorageService:{operation}Helper() Failed to {operation} {key} as {reason}";
        Debug.LogError(message);
        callbacks.OnError?.Invoke(new S3Error(message));
        return false;
    }

    void Execute<T>(string operation, HttpRequest request, CallbackContainer<T> callbacks, Predicate<int> isSuccess, Func<HttpResponse, T> readResult)
    {
        request.MaxRetries = 1;
        _httpClient.ExecuteRequest(request, response =>
        {
            // A copy was meant to answer, but could not be read.
            bool lacksCopy = response.Error.Is(HTTPClientError.HTTPClientErrorCode.SerialisedCacheError) && !response.IsCachedResponse;
            if (isSuccess(response.ResponseCode) && !lacksCopy)
            {
                callbacks.OnSuccess?.Invoke(readResult(response));
                return;
            }
            // An older save that is sent again could take the place of a newer one.
            if (request is GetRequest && response.Error.Is(HTTPClientError.HTTPClientErrorCode.ResponseTimeout) && request.CurrentRetries < request.MaxRetries)
            {
                request.IncrementCurrentRetryAndTriggerCallback();
                RequestDispatcherMetrics.OnRepeated.Raise(request);
                Execute(operation, request, callbacks, isSuccess, readResult);
                return;
            }
            var error = new S3Error(request.URL, response.Body, response.ResponseCode);
            // Then new links are on their way, or what another device has saved is.
            if (error.ErrorCode is not (S3ErrorCode.ExpiredToken or S3ErrorCode.PreconditionFailed))
                Debug.LogErrorFormat($"CloudStorageService:{char.ToUpperInvariant(operation[0])}{operation[1..]}Helper() Failed to {operation} ({{0}})", error);
            callbacks.OnError?.Invoke(error);
        }, false);
    }
}
