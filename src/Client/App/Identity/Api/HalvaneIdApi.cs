using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Newtonsoft.Json;

namespace Halvane.Identity;

/// <summary>What the game asks the identity service by itself. Handlers run once: with a record that says whether it went well, or with none after an unreadable reply.</summary>
public static class HalvaneIdApi
{
    const string MfaRoute = "identity/v1/users/OKTA/mfa";

    /// <summary>Answers in place of the service: takes code, client id, redirect URI and verifier.</summary>
    public static Func<string, string, string, string, JwtResponse>? CustomCodeExchanger { get; set; }

    public static void ExchangeCodeForJwt(string code, string clientId, string redirectUri, string verifier, Action<JwtResponse?> handler)
    {
        if (CustomCodeExchanger == null)
        {
            var route = $"identity/v1/auth/OKTA/authorize?code={Escape(code)}&redirectUri={Escape(redirectUri)}&state={Escape(verifier)}";
            Start(route, HttpVerb.Get, "Request to get JWT", null, handler);
        }
        else
        {
            handler?.Invoke(CustomCodeExchanger(code, clientId, redirectUri, verifier));
        }
    }

    public static void GetMfaStatus(string halvaneJwt, Action<MfaStatusResponse?> handler) =>
        Start(MfaRoute, HttpVerb.Get, "Request to get MFA status", halvaneJwt, handler);

    public static void AddMfa(string halvaneJwt, Action<GenericResponse?> handler) => Start(MfaRoute, HttpVerb.Put, "Request to add MFA", halvaneJwt, handler);

    public static void RemoveMfa(string halvaneJwt, Action<GenericResponse?> handler) =>
        Start(MfaRoute, HttpVerb.Delete, "Request to remove MFA", halvaneJwt, handler);

    public static IEnumerator RunApiRequest<T>(string route, HttpVerb verb, string requestFriendlyName, object? uploadData, string? halvaneJwt, Action<T?> handler)
        where T : GenericResponse, new()
    {
        var url = WithAnalyticsQuery(HalvaneIdConfig.ApiEndpoint + "/" + route);
        var shownUrl = HalvaneIdentityInfo.WithoutQuery(url);
        using var request = new HalvaneWebRequest(url, verb.GetWebRequestMethodName());
        request.SetRequestHeader("Accept", "application/json");
        if (uploadData != null)
        {
            request.uploadData = Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(uploadData));
            request.SetRequestHeader("Content-Type", "application/json");
        }
        if (!string.IsNullOrEmpty(halvaneJwt))
            request.SetRequestHeader("Authorization", "Bearer " + halvaneJwt);

        yield return request.SendWebRequest();

        HalvaneIdentityInfo.LogVerbose($"Received status code {request.responseCode} for {shownUrl}");
        var result = new T();
        if (request.isNetworkError)
            HalvaneIdentityInfo.LogError($"{requestFriendlyName} failed due to a network problem: {request.error}");
        else if (request.responseCode is >= 200 and < 300)
            result = Read<T>(request.Text, requestFriendlyName);
        else
            HalvaneIdentityInfo.LogWarning($"{requestFriendlyName} to {shownUrl} failed with HTTP status code {request.responseCode}: {request.error}");
        handler?.Invoke(result);
    }

    static void Start<T>(string route, HttpVerb verb, string name, string? halvaneJwt, Action<T?> handler) where T : GenericResponse, new() =>
        RoutineRunner.StartGlobalRoutine(RunApiRequest<T>(route, verb, name, null, halvaneJwt, response =>
        {
            if (response == null)
                HalvaneIdentityInfo.LogWarning("Aborting because response was null");
            handler?.Invoke(response);
        }));

    static T? Read<T>(string body, string requestFriendlyName) where T : GenericResponse, new()
    {
        T? result = null;
        if (body == "")
        {
            HalvaneIdentityInfo.LogVerbose(requestFriendlyName + " had an empty response body");
            result = new T();
        }
        else
        {
            try
            {
                result = JsonConvert.DeserializeObject<T>(body);
            }
            catch (JsonException)
            {
                // Told below, as is an empty record.
            }
        }

        if (result == null)
            HalvaneIdentityInfo.LogError(requestFriendlyName + " failed because we couldn't deserialize the response");
        else
            result.Success = true;
        return result;
    }

    static string WithAnalyticsQuery(string url)
    {
        var query = HttpParser.ParseQueryString(url.Contains('?') ? url : "");
        Add("ulmoraDeviceId", HalvaneIdAnalyticsService.DeviceToken);
        Add("ulmoraUserId", HalvaneIdAnalyticsService.GameUserId);
        Add("ulmoraApiKey", HalvaneIdAnalyticsService.ApiKey);
        IEnumerable<string> pairs = query.AllKeys.Select(key => $"{key}={Escape(query[key])}");
        return HalvaneIdentityInfo.WithoutQuery(url) + "?" + string.Join("&", pairs);

        void Add(string key, string? value)
        {
            if (value != null)
                query.Add(key, value);
        }
    }

    static string Escape(string? value) => Uri.EscapeDataString(value ?? "");
}
