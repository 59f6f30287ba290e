using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Google.Protobuf;

namespace Vantro.Networking.Core;

/// <summary>
/// Takes the envelopes of one server apart: JSON records go the way of JSON replies, all others to the data containers of the
/// services. The request is finished once, after all of them.
/// </summary>
public abstract class EnvelopeRegistry<TServiceResponse, TEntity, TEntityType> : ModelRegistry<TServiceResponse, TEntity, TEntityType> where TEntityType : notnull
{
    /// <summary>
    /// What a frame gives to a reply while a player enters the game, and at any time to what concerns no player. The tables of the game come
    /// all in one reply, and the first record of each kind takes milliseconds.
    /// </summary>
    static readonly TimeSpan ShareOfFrame = TimeSpan.FromMilliseconds(8);

    /// <summary>Reads the JSON records on a worker; null reads them at once.</summary>
    readonly ICoroutine? _backgroundStarter;

    /// <summary>The generation whose player has got something; what comes later is seen at once, and so changes in one frame.</summary>
    int _enteredGeneration = -1;

    protected EnvelopeRegistry(int modelCount, ICoroutine? backgroundStarter) : base(modelCount) => _backgroundStarter = backgroundStarter;

    protected abstract GSError.ErrorType ErrorType { get; }

    public override void HandleResponse(HttpResponse response, RequestDispatcher.OnGSModelComplete callback, CallbackErrorHandling callbackErrorHandling) =>
        ProcessResult(Read(response.ResponseStream ?? Stream.Null), response, callback, callbackErrorHandling);

    protected abstract TServiceResponse Read(Stream body);
    protected abstract IList<TEntity> Records(TServiceResponse envelope);
    protected abstract IList<TEntity> PlayerRecords(TServiceResponse envelope);
    protected abstract TEntityType TypeOf(TEntity record);

    /// <summary>The content of a JSON record, null for any other.</summary>
    protected abstract ByteString? JsonOf(TEntity record);

    /// <summary>Null without an error.</summary>
    protected abstract GSError? ErrorOf(TServiceResponse envelope);

    protected override bool ProcessResultInternal(HttpResponse response, TServiceResponse serviceResponse,
        RequestDispatcher.OnGSModelComplete callback, CallbackErrorHandling callbackErrorHandling)
    {
        var reply = new Reply(response, serviceResponse, callback, _payloadProcessor.Generation);
        reply.Error = FindLack(reply);
        IList<TEntity> records = Records(serviceResponse);
        List<HttpResponse> json = records.Select(JsonOf).OfType<ByteString>().Select(text => AsReply(response, text)).ToList();
        for (int i = records.Count - 1; i >= 0; i--)
            if (JsonOf(records[i]) != null)
                records.RemoveAt(i);
        if (json.Count == 0 || _backgroundStarter == null)
            return TakeJson(reply, json.ConvertAll(ReadJson));
        var worker = new VantroThread();
        worker.OnDoWork = (object? _, ref object? results) => results = json.ConvertAll(ReadJson);
        worker.OnCompleteByCallerContext = results =>
        {
            // Nobody above hears of a failure any more.
            try
            {
                TakeJson(reply, results as List<ParserResult> ?? throw new InvalidDataException("The records could not be read."));
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
                reply.Callback(ClientError(exception, response));
            }
        };
        worker.DoWorkAsync(null, _backgroundStarter);
        return false;
    }

    /// <summary>Whether some container needs texts before it parses. All are asked; those that name their texts themselves are enrolled here.</summary>
    bool HandleDynamicTranslation(TServiceResponse envelope)
    {
        bool isRequired = false;
        foreach ((IBinaryDataContainer<TEntity, TEntityType> container, TEntity record, bool isPlayerData) in KnownRecords(envelope))
        {
            if (!container.RequireDynamicTranslation(record, isPlayerData))
                continue;
            isRequired = true;
            if (container is ICompositedData composited)
                _dataCompositor?.DataRequired(composited);
        }
        return isRequired;
    }

    /// <summary>The records that somebody registered for, those of the player last.</summary>
    protected IEnumerable<(IBinaryDataContainer<TEntity, TEntityType> Container, TEntity Record, bool IsPlayerData)> KnownRecords(TServiceResponse envelope)
    {
        foreach (TEntity record in Records(envelope))
            if (ModelServiceMapping.TryGetValue(TypeOf(record), out IBinaryDataContainer<TEntity, TEntityType>? container))
                yield return (container, record, false);
        foreach (TEntity record in PlayerRecords(envelope))
            if (ModelServiceMapping.TryGetValue(TypeOf(record), out IBinaryDataContainer<TEntity, TEntityType>? container))
                yield return (container, record, true);
    }

    ParserResult ReadJson(HttpResponse record) => _payloadProcessor.HandleJSONResponse(record, null);

    static HttpResponse AsReply(HttpResponse response, ByteString json) => new(response.Request, 200L, new MemoryStream(json.ToByteArray()),
        new Dictionary<string, string> { [RequestDispatcher.ContentTypeHeader] = "application/json" });

    /// <summary>Returns whether the reply is finished.</summary>
    bool TakeJson(Reply reply, List<ParserResult> results)
    {
        if (reply.Generation != _payloadProcessor.Generation)
        {
            reply.Callback(null);
            return true;
        }
        bool needsTexts = false;
        foreach (ParserResult result in results)
        {
            reply.Error = result.Error ?? reply.Error;
            needsTexts |= _payloadProcessor.Store(result);
        }
        reply.Error = ErrorOf(reply.Envelope) is { } error ? Stamp(error, ErrorType, reply.Response) : reply.Error ?? StatusError(reply.Response);
        needsTexts |= HandleDynamicTranslation(reply.Envelope);
        if (!needsTexts || _dataCompositor == null)
            return Finish(reply, results);
        // Twice: what the first texts bring may name others.
        Compose(_dataCompositor, reply, () => Compose(_dataCompositor, reply, () => Finish(reply, results)));
        return false;
    }

    /// <summary>Fetches the texts that are wanted, which may take some frames.</summary>
    void Compose(IDataCompositor compositor, Reply reply, Action then)
    {
        bool isComposed = false;
        try
        {
            compositor.Start(() =>
            {
                isComposed = true;
                then();
            });
        }
        catch (Exception exception) when (!isComposed)
        {
            Debug.LogErrorFormat("[{0}] Error when compositing models: {1}", GetType().Name, exception);
            reply.Callback(reply.Error ?? ClientError(exception, reply.Response));
        }
    }

    /// <summary>Returns whether that took no more than this frame.</summary>
    bool Finish(Reply reply, List<ParserResult> results)
    {
        IEnumerator steps = HandOut(reply, results);
        if (!steps.MoveNext())
            return true;
        _backgroundStarter?.StartCoroutine(GoOn(steps));
        return false;
    }

    static IEnumerator GoOn(IEnumerator steps)
    {
        yield return null;
        yield return steps;
    }

    /// <summary>Takes more than one frame only for many records. Nobody hears of any before all are read.</summary>
    IEnumerator HandOut(Reply reply, List<ParserResult> results)
    {
        bool isPlayerEntering = PlayerRecords(reply.Envelope).Count > 0 && _enteredGeneration != reply.Generation;
        if (isPlayerEntering)
            _enteredGeneration = reply.Generation;
        long begin = Clock.Source.GetTimestamp();
        bool IsFrameFull(bool isSeen) => _backgroundStarter != null && !isSeen && Clock.Source.GetElapsedTime(begin) > ShareOfFrame;

        foreach ((IBinaryDataContainer<TEntity, TEntityType> container, TEntity record, bool isPlayerData) in KnownRecords(reply.Envelope))
        {
            if (reply.Generation != _payloadProcessor.Generation)
                break;
            Guard(reply, () => container.ParseBinaryObject(record, isPlayerData));
            if (IsFrameFull(isSeen: isPlayerData && !isPlayerEntering))
            {
                yield return null;
                begin = Clock.Source.GetTimestamp();
            }
        }
        if (reply.Generation == _payloadProcessor.Generation)
        {
            List<TEntityType> types = Records(reply.Envelope).Select(TypeOf).ToList();
            types.AddRange(PlayerRecords(reply.Envelope).Select(TypeOf).Distinct().Except(types).ToList());
            foreach (GSModel _ in results.SelectMany(result => _payloadProcessor.PostProcessing(result.Entries)))
            {
                if (IsFrameFull(isSeen: !isPlayerEntering))
                {
                    yield return null;
                    begin = Clock.Source.GetTimestamp();
                }
                if (reply.Generation != _payloadProcessor.Generation)
                    break;
            }
            foreach (TEntityType type in types)
            {
                if (reply.Generation != _payloadProcessor.Generation)
                    break;
                Guard(reply, () => HandleResponseData([type]));
                if (IsFrameFull(isSeen: !isPlayerEntering))
                {
                    yield return null;
                    begin = Clock.Source.GetTimestamp();
                }
            }
        }
        reply.Callback(reply.Error);
    }

    /// <summary>A service that can't take its record doesn't keep the others from theirs, but the request has failed.</summary>
    static void Guard(Reply reply, Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
            reply.Error ??= ClientError(exception, reply.Response);
        }
    }

    /// <summary>Damage can make a record unknown, or empty a whole reply, and leave what remains readable.</summary>
    GSError? FindLack(Reply reply)
    {
        var there = Records(reply.Envelope).Concat(PlayerRecords(reply.Envelope)).Select(record => Convert.ToInt32(TypeOf(record))).ToHashSet();
        reply.Response.Request.BroughtRecords = there;
        if (ErrorOf(reply.Envelope) != null || StatusError(reply.Response) != null)
            return null;
        int[] lacking = Array.FindAll(reply.Response.Request.NeededRecords, type => !there.Contains(type));
        return lacking.Length == 0 ? null : ClientError(new InvalidDataException($"The reply lacks the records {string.Join(", ", lacking)}."), reply.Response);
    }

    static GSError ClientError(Exception exception, HttpResponse response) => Stamp(
        new GSError { Code = (int)DefaultErrorCodes.CLIENT_GENERAL_ERROR, Message = $"Exception Msg: {exception}", Category = "exception" },
        GSError.ErrorType.UNKNOWN, response);

    /// <summary>A failure without a word about it, as from a server that is starting.</summary>
    static GSError? StatusError(HttpResponse response) => response.ResponseCode is 200 or 304
        ? null
        : Stamp(new GSError { Code = response.ResponseCode, Message = $"HTTP status {response.ResponseCode}", Category = "network" },
            GSError.ErrorType.NETWORK, response);

    static GSError Stamp(GSError error, GSError.ErrorType type, HttpResponse response)
    {
        error.Type = type;
        error.RequestUrl = response.Request.URL;
        error.TransactionId = response.Request.Uid;
        error.HttpResponseCode = response.ResponseCode;
        return error;
    }

    sealed class Reply
    {
        public readonly HttpResponse Response;
        public readonly TServiceResponse Envelope;
        public readonly RequestDispatcher.OnGSModelComplete Callback;
        public readonly int Generation;
        public GSError? Error;

        public Reply(HttpResponse response, TServiceResponse envelope, RequestDispatcher.OnGSModelComplete callback, int generation)
        {
            Response = response;
            Envelope = envelope;
            Callback = callback;
            Generation = generation;
        }
    }
}
