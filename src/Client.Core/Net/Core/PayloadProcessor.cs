using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Vantro.Networking.Core;

/// <summary>
/// Turns the replies and pushes of one server into models, stores and announces them, and says once how it went. JSON is read
/// on workers; all else happens on the main thread, in the order in which the replies came.
/// </summary>
public class PayloadProcessor
{
    readonly ServerContext _ctx;
    readonly bool _asyncJsonParsing;
    readonly bool _incrementalJsonParsing;
    readonly List<ParseCompletionListener> _parseCompletionListeners = new();
    readonly Queue<Reading> _readings = new();
    IDataCompositor? _dataCompositor;

    public PayloadProcessor(ServerContext ctx, CoreDependencies dependencies)
    {
        _ctx = ctx;
        _dataCompositor = dependencies.DataCompositor;
        _incrementalJsonParsing = dependencies.IncrementalJsonParsing;
        _asyncJsonParsing = dependencies.AsyncParsing && dependencies.IncrementalJsonParsing;
    }

    /// <inheritdoc cref="RequestDispatcher.Generation"/>
    public int Generation => _ctx.Internals.ReqDispatch.Generation;

    public void RegisterDataCompositor(IDataCompositor compositor) => _dataCompositor = compositor;

    public void RegisterParseCompletionListener(ParseCompletionListener listener)
    {
        if (!_parseCompletionListeners.Contains(listener))
            _parseCompletionListeners.Add(listener);
    }

    public void UnRegisterParseCompletionListener(ParseCompletionListener listener) => _parseCompletionListeners.Remove(listener);

    public void HandleHttpResponse(HttpResponse response, RequestDispatcher.OnGSModelComplete callback, string? parserOverride,
        CallbackErrorHandling callbackErrorHandling)
    {
        RequestDispatcher.DataType type = RequestDispatcher.GetContentType(response.Headers);
        if (type == RequestDispatcher.DataType.Unspecified && response.ResponseCode == 304)
            type = RequestDispatcher.GetContentType(response.Request.Headers);
        if (type == RequestDispatcher.DataType.ProtoBuff)
        {
            _ctx.Internals.ModelRegistry.HandleResponse(response, callback, callbackErrorHandling);
            return;
        }
        if (!_asyncJsonParsing)
        {
            ProcessResult(HandleJSONResponse(response, parserOverride), response, callback, callbackErrorHandling);
            return;
        }
        var reading = new Reading(Generation);
        _readings.Enqueue(reading);
        var worker = new VantroThread();
        worker.OnDoWork = (object? _, ref object? output) =>
            output = new ResponseThreadData(HandleJSONResponse(response, parserOverride), response, callback, callbackErrorHandling);
        worker.OnCompleteByCallerContext = data =>
        {
            reading.Data = (ResponseThreadData?)data;
            DeliverReadings();
        };
        worker.DoWorkAsync(response, _ctx.Internals.Coroutine);
    }

    /// <summary>Reads one reply without storing anything. Runs on any thread, and fails by an error in its result.</summary>
    public ParserResult HandleJSONResponse(HttpResponse response, string? parserOverride)
    {
        int status = response.ResponseCode;
        try
        {
            if (status != 200 && status != 304)
                return Failed(response, new GSError { Type = GSError.ErrorType.NETWORK, Code = status, Message = response.Body, Category = "network" }, status);
            using IParsable? view = GetParsedResponse(response);
            ParserResult result = _ctx.Internals.Parsers.RunParsers(view, parserOverride);
            if (result.ErrorOcurred)
                Stamp(result.Error, response, status);
            return result;
        }
        catch (Exception exception)
        {
            Debug.LogErrorFormat("Dispatcher: Exception occurred while running parsers: {0}", exception);
            return Failed(response, Unknown(exception, status, "exception"), 0);
        }
    }

    /// <summary>Stores and announces models, then calls back.</summary>
    public void ProcessResult(ParserResult result, HttpResponse response, RequestDispatcher.OnGSModelComplete callback, CallbackErrorHandling callbackErrorHandling)
    {
        if (!Store(result) || _dataCompositor == null)
        {
            PostProcess(result.Entries);
            callback?.Invoke(result.Error);
            return;
        }
        int generation = Generation;
        bool isFinished = false;
        try
        {
            _dataCompositor.Start(() =>
            {
                isFinished = true;
                if (generation == Generation)
                    PostProcess(result.Entries);
                callback?.Invoke(result.Error);
            });
        }
        catch (Exception exception) when (!isFinished)
        {
            Debug.LogErrorFormat("[RequestDispatcher] Error when compositing models: {0}", exception);
            callback?.Invoke(Stamp(Unknown(exception, -1, ""), response, response.ResponseCode));
        }
    }

    /// <summary>Announces models, the most important first.</summary>
    public void PostProcess(Dictionary<string, GSModel>? models)
    {
        foreach (GSModel _ in PostProcessing(models))
        {
        }
    }

    /// <summary>The same, a model a step.</summary>
    public IEnumerable<GSModel> PostProcessing(Dictionary<string, GSModel>? models)
    {
        if (models is not { Count: > 0 })
            yield break;
        foreach (GSModel model in models.Values.Order())
        {
            if (model.Action is GSModel.ModelAction.NOTIFY or GSModel.ModelAction.STORE_AND_NOTIFY)
                _ctx.Api.Models.NotifyModel(model);
            yield return model;
        }
        var types = models.Values.Select(model => model.GetType()).ToHashSet();
        foreach (ParseCompletionListener listener in _parseCompletionListeners.Where(listener => listener.TypesToListenFor.Any(types.Contains)).ToList())
        {
            try
            {
                listener.Callback?.Invoke();
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }

    public void OnParseThreadComplete(object data)
    {
        var parsed = (ResponseThreadData)data;
        try
        {
            ProcessResult(parsed.result, parsed.response, parsed.callback, parsed.callbackErrorHandling);
        }
        catch (Exception exception)
        {
            ParseAsyncErrorHandler(data, exception);
        }
    }

    /// <summary>Ends a request whose models could not be taken in. What was stored and announced before stays as it is.</summary>
    public void ParseAsyncErrorHandler(object data, Exception e)
    {
        Debug.LogErrorFormat("Dispatcher: Exception occurred while running parsers: {0}", e);
        var parsed = (ResponseThreadData)data;
        parsed.callback?.Invoke(Stamp(Unknown(e, -1, ""), parsed.response, parsed.response.ResponseCode));
    }

    IParsable? GetParsedResponse(HttpResponse response)
    {
        string type = response.Headers.GetValueOrDefault(RequestDispatcher.ContentTypeHeader)
            ?? response.Headers.GetValueOrDefault("CONTENT-TYPE")
            ?? response.Request.Headers.GetValueOrDefault(RequestDispatcher.AcceptHeader)
            ?? "application/json";
        switch (type)
        {
            case "application/msgpack":
                return MsgpackReader.Read(response.ResponseStream ?? Stream.Null);
            case "application/json" or "text/html" or "text/html; charset=utf-8":
                return _incrementalJsonParsing
                    ? new FullJsonIncrementalParsable(response.ResponseStream ?? Stream.Null, _ctx.Internals.Parsers.GetRootParser() as IncrementalParser,
                        _ctx.Internals.Parsers.GetErrorParser())
                    { DisposeStream = false }
                    : new FullJsonNetParsable(response.Body);
        }
        Debug.LogErrorFormat(1, "RequestDispatcher::GetParsedResponse – Cannot get parsable object for header type {0}! Returning null.", type);
        return null;
    }

    /// <summary>Returns whether some models need texts before they are announced.</summary>
    public bool Store(ParserResult result)
    {
        _ctx.Internals.Stats.LogRequest(result.Error);
        bool needsTexts = false;
        foreach (GSModel model in result.Entries?.Values ?? Enumerable.Empty<GSModel>())
        {
            switch (model.Action)
            {
                case GSModel.ModelAction.STORE or GSModel.ModelAction.STORE_AND_NOTIFY:
                    if (_ctx.Api.Models.PutModel(model) is { } replaced)
                        _ctx.Internals.ModelPools.ReturnBack(replaced);
                    break;
                case GSModel.ModelAction.VOLATILE:
                    _ctx.Api.Models.StoreVolatile(model);
                    break;
            }
            if (_dataCompositor != null && model is ICompositedData composited)
            {
                _dataCompositor.DataRequired(composited);
                needsTexts = true;
            }
        }
        return needsTexts;
    }

    /// <summary>Workers finish in any order, and pushes must not overtake each other. Nobody waits for what was dropped.</summary>
    void DeliverReadings()
    {
        while (_readings.TryPeek(out Reading? first) && (first.Data != null || first.Generation != Generation))
        {
            _readings.Dequeue();
            if (first.Generation == Generation && first.Data != null)
                OnParseThreadComplete(first.Data);
        }
    }

    static GSError Unknown(Exception exception, int code, string category) =>
        new() { Code = code, Message = $"Exception Msg: {exception}", Category = category };

    static ParserResult Failed(HttpResponse response, GSError error, int status) =>
        new() { Entries = null, Error = Stamp(error, response, status) };

    static GSError Stamp(GSError error, HttpResponse response, int status)
    {
        error.RequestUrl = response.Request.URL;
        error.TransactionId = response.Request.Uid;
        error.HttpResponseCode = status;
        return error;
    }

    sealed class Reading
    {
        public readonly int Generation;
        public ResponseThreadData? Data;

        public Reading(int generation) => Generation = generation;
    }
}
