using System;
using System.Collections;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>Asks the publisher's server what the player has said about personal data.</summary>
public class PrivacyBackendApi(IEngineFacade engineFacade, IHalvaneWebRequestFactory webRequestFactory, IUserIdProvider userIdProvider, ICommonConfig? config)
    : IPrivacyBackendApi
{
    const string DataSharingConsentPath = "/v1/apps/{0}/user/{1}/data_sharing_consent";

    Routine? _running;

    public void RefreshDataSharingConsent(INotifier notifier)
    {
        if (_running is not { IsDone: false })
            _running = engineFacade.StartRoutine(Refresh(notifier));
    }

    IEnumerator Refresh(INotifier notifier)
    {
        if (string.IsNullOrEmpty(userIdProvider.UserId) || string.IsNullOrEmpty(userIdProvider.Session) || SdkHosts.Privacy == "")
            yield break;

        var path = string.Format(DataSharingConsentPath, Uri.EscapeDataString(config?.ApiKey ?? ""), Uri.EscapeDataString(userIdProvider.UserId));
        using var request = webRequestFactory.GetWebRequest(SdkHosts.Privacy + path);
        request.SetRequestHeader(IHalvaneWebRequest.SessionHeader, userIdProvider.Session);
        yield return request.SendWebRequest();
        if (request.HasError())
            ZRLogger.LogWarning("Failed to download Third Party Sharing Consent flag for current user. " + request.error);
        else
            Handle(request.Text, notifier);
    }

    static void Handle(string body, INotifier notifier)
    {
        if (body.ToLowerInvariant() is "true" or "false")
        {
            notifier.NotifyDataSharingConsentValue(body.ToLowerInvariant() == "true");
            return;
        }

        try
        {
            var problem = JToken.Parse(body) is JObject reply && reply["error"] is { } error ? " " + error.ToString(Formatting.None) : "";
            ZRLogger.LogWarning("Invalid response for Third Party Sharing Consent flag." + problem);
        }
        catch (JsonException e)
        {
            ZRLogger.LogWarning("Can't parse JSON response for Third Party Sharing Consent flag. " + e.Message);
        }
    }
}
