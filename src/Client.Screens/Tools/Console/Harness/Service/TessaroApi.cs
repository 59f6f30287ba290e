/*
 * Sends requests to the harness's service as routines and hands the outcome to a handler, whether
 * or not an answer came. Get and Post both go through RunRequest, which takes the address from
 * TessaroSettings and the token from AuthService. Callers tell success by httpStatusCode.
 */
using System;
using System.Collections;
using System.Net;
using System.Text;

namespace Halvane.Tessaro;

/// <summary>Asks the harness's service, in JSON.</summary>
public sealed class TessaroApi : Behaviour
{
    /// <summary>Sends a question. Its handler is called once, also when nobody answers.</summary>
    public Routine Get<T>(string relativePath, Action<T> handler) where T : TessaroResponse, new() => StartRoutine(RunRequest("GET", relativePath, null, handler));

    /// <inheritdoc cref="Get{T}"/>
    public Routine Post<T>(string relativePath, object payload, Action<T> handler) where T : TessaroResponse, new() =>
        StartRoutine(RunRequest("POST", relativePath, TessaroJson.Write(payload), handler));

    static IEnumerator RunRequest<T>(string verb, string relativePath, string? payload, Action<T> handler) where T : TessaroResponse, new()
    {
        using var request = new HalvaneWebRequest(TessaroSettings.Instance.StarbaseUrl + relativePath, verb);
        // The token goes along only over https or to this device itself; otherwise the request is
        // sent without it.
        if (ServiceFactory.Resolve<AuthService>().AuthToken is { Length: > 0 } token && IsSafe(request.url))
            request.SetRequestHeader("X-TESSARO-AUTH", token);
        request.SetRequestHeader("Content-Type", "application/json");
        if (payload != null)
            request.uploadData = Encoding.UTF8.GetBytes(payload);
        yield return request.SendWebRequest();

        if (request.isNetworkError)
        {
            Log.Warning($"API: Network error while servicing request: {request.error} status code: {request.responseCode}");
            // No answer is passed on as 502, so a caller that checks for 200 needs no second path.
            handler(new T { httpStatusCode = (int)HttpStatusCode.BadGateway, error = request.error });
        }
        else
        {
            // A readable body brings its own httpStatusCode; the status of the HTTP reply is used
            // only when Read gives null.
            handler(TessaroJson.Read<T>(request.Text) ?? new T { httpStatusCode = (int)request.responseCode, error = request.error });
        }
    }

    /// <summary>Whether nobody could read it on the way.</summary>
    static bool IsSafe(string url) => new Uri(url) is var address && (address.Scheme == Uri.UriSchemeHttps || address.IsLoopback);
}
