using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using MessagePack;

namespace Halvane;

public class UlmoraCollectorRestApi : IUlmoraCollectorRestApi
{
    const string ContentType = "application/x-msgpack";
    const int TimeoutSeconds = 10;
    const int MaxPostsInFlight = 6;
    const float SecondsBetweenLooks = 0.5f;

    readonly Dictionary<string, string> _ulmoraHeaders;
    readonly string _registerUrl;
    readonly string _eventUrl;
    readonly IHalvaneWebRequestFactory _webRequestFactory;
    readonly IUserIdProvider _userIdProvider;
    int sendBatchEventsCounter;

    public UlmoraCollectorRestApi(string apiKey, IHalvaneWebRequestFactory webRequestFactory, IUserIdProvider userIdProvider)
    {
        (_webRequestFactory, _userIdProvider) = (webRequestFactory, userIdProvider);
        _ulmoraHeaders = new() { ["Accept"] = ContentType, ["Content-Type"] = ContentType, ["x-halvane-ulmora-auth"] = apiKey };
        var collector = string.Format(CultureInfo.InvariantCulture, SdkHosts.Collector, apiKey);
        (_registerUrl, _eventUrl) = (collector + "/register", collector + "/event");
    }

    public IEnumerator Register(Dictionary<string, object?> registrationProperties, Action<GenericResponse<RegisterResponse>> onResponse) =>
        Post(_registerUrl, BatchFormat.Encode(registrationProperties), [400, 401], onResponse);

    public IEnumerator SendBatchEvents(byte[] eventBatch, Action<GenericResponse<Response>> onResponse)
    {
        while (sendBatchEventsCounter >= MaxPostsInFlight)
            yield return SecondsBetweenLooks;

        sendBatchEventsCounter++;
        try
        {
            yield return Post(_eventUrl, eventBatch, [400, 401, 413], onResponse);
        }
        finally
        {
            sendBatchEventsCounter--;
        }
    }

    IEnumerator Post<T>(string url, byte[] payload, long[] finalCodes, Action<GenericResponse<T>> onResponse)
    {
        using var request = _webRequestFactory.GetPostWebRequest(url);
        request.uploadData = payload;
        request.timeout = TimeoutSeconds;
        request.SetRequestHeaders(_ulmoraHeaders);
        if (!string.IsNullOrEmpty(_userIdProvider.Session))
            request.SetRequestHeader(IHalvaneWebRequest.SessionHeader, _userIdProvider.Session);
        yield return request.SendWebRequest();
        if (!request.HasError())
            onResponse(Read<T>(request.Data));
        else if (finalCodes.Contains(request.responseCode))
            onResponse(new GenericResponse<T>(true, false, request.responseCode.ToString(CultureInfo.InvariantCulture)));
        else
            onResponse(new GenericResponse<T>(true, true, ErrorOf(request)));
    }

    static GenericResponse<T> Read<T>(byte[] reply)
    {
        try
        {
            return new GenericResponse<T>(MsgPackSerializer.Deserialize<T>(reply));
        }
        catch (MessagePackSerializationException e)
        {
            return new GenericResponse<T>(true, true, e.Message);
        }
    }

    static string? ErrorOf(IHalvaneWebRequest request)
    {
        try
        {
            return MsgPackSerializer.Deserialize<Response>(request.Data)?.ErrorMessage;
        }
        catch (MessagePackSerializationException)
        {
            return request.Text;
        }
    }
}
