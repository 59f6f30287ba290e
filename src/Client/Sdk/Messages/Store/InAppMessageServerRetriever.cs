/*
 * Posts the player's attributes to the messaging server and hands the text of the answer to a
 * callback. GetInAppMessages starts Fetch as a routine, which takes the address from PathOf and
 * the body from SerializeAttributes, then waits for the request. The callback runs only after a
 * success; without a player or on an error it isn't called at all.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Halvane.InAppMessaging.Config;
using Halvane.InAppMessaging.Provider;
using Newtonsoft.Json;

namespace Halvane.InAppMessaging.Retriever;

/// <summary>Asks the messaging server for the messages of whoever plays, and tells it what is known of them.</summary>
public class InAppMessageServerRetriever(IEngineFacade engineFacade, IHalvaneWebRequestFactory webRequestFactory, UserIdProvider userIdProvider, GameLocaleProvider gameLocaleProvider,
    IInAppMessageTypesProvider typesProvider, IAtomicReference<IAttributesProvider?> userAttributesProvider)
{
    const string Path = "/v1/apps/{0}/users/{1}/client/messages";
    const string PathWithLocale = "/v1/apps/{0}/users/{1}/{2}/client/messages";
    const string TypesPlaceholder = "$MESSAGETYPES$";
    const int TimeoutInSeconds = 6;

    /// <summary>
    /// The settings are read once, at construction, so a later reload of the config doesn't reach
    /// this object.
    /// </summary>
    readonly string _host = MessagingConfig.GetConfig(false).MessagingServerHost is { Length: > 0 } host ? host : SdkHosts.Messaging;
    readonly string _apiKey = CommonConfig.GetConfig(false)?.ApiKey ?? "";
    readonly string _token = MessagingConfig.GetConfig(false).MessagingServerToken;

    /// <summary>What the player's provider doesn't know any more keeps its last value.</summary>
    readonly Dictionary<string, object?> _requestAttributes = new()
    {
        ["packageVersion"] = InAppMessagingPackage.Version,
        ["supportedMessageTypes"] = TypesPlaceholder
    };

    public void GetInAppMessages(Action<string> callback) => engineFacade.StartRoutine(Fetch(callback));

    IEnumerator Fetch(Action<string> callback)
    {
        // Kept so that it can be compared with the player after the wait.
        var player = userIdProvider.UserId;
        if (string.IsNullOrEmpty(player) || _host == "")
            yield break;

        using var request = webRequestFactory.GetPostWebRequest(_host + PathOf(player));
        request.timeout = TimeoutInSeconds;
        request.SetRequestHeader("Authorization", "Bearer " + _token);
        request.SetRequestHeader("Content-Type", "application/json");
        // Some messages tell what nobody but the player may know.
        if (userIdProvider.Session != "")
            request.SetRequestHeader(IHalvaneWebRequest.SessionHeader, userIdProvider.Session);
        request.uploadData = SerializeAttributes();
        yield return request.SendWebRequest();
        // The player may have changed while the request ran. The answer then belongs to somebody
        // else and is dropped.
        if (request.HasError())
            ZRLogger.LogWarning(": Error: " + request.error);
        else if (userIdProvider.UserId == player)
            callback(request.Text);
    }

    string PathOf(string player)
    {
        // A missing locale drops out, leaving two values for Path instead of three for
        // PathWithLocale. Key "k1", player "a b" and locale "en" give
        // /v1/apps/k1/users/a%20b/en/client/messages.
        var places = new[] { _apiKey, player, gameLocaleProvider.GameLocale }.OfType<string>().Where(static place => place != "").Select(static place => (object)Uri.EscapeDataString(place)).ToArray();
        return string.Format(string.IsNullOrEmpty(gameLocaleProvider.GameLocale) ? Path : PathWithLocale, places);
    }

    byte[] SerializeAttributes()
    {
        // An attribute with the name of an existing entry overwrites it, and the entries stay for
        // the next request.
        foreach (var (key, value) in userAttributesProvider.Get()?.GetAllAttributes() ?? [])
            _requestAttributes[key] = value;
        // SupportedTypes is ready-made JSON, which the serializer would quote as a string. So the
        // placeholder is serialized instead and then replaced together with its quotes, which
        // leaves a real array in the body.
        return Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(_requestAttributes).Replace($"\"{TypesPlaceholder}\"", typesProvider.SupportedTypes()));
    }
}
