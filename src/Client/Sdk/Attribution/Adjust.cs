using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>Stands for the provider's own library and sends to <see cref="PartnerServices"/>.</summary>
public class Adjust : Behaviour
{
    readonly Dictionary<string, string> _sessionParameters = new();

    /// <summary>Only phones of one kind count conversions, so nobody calls it here.</summary>
    public Action<int>? OnConversionValueUpdated { get; private set; }

    public void StartLibrary(string appToken, AdjustEnvironment environment, Action<int> onConversionValueUpdated)
    {
        OnConversionValueUpdated = onConversionValueUpdated;
        Send("session", new { appToken, environment = environment.ToString(), parameters = _sessionParameters });
    }

    public void AddSessionCallbackParameter(string key, string value) => _sessionParameters[key] = value;

    public void TrackEvent(string eventToken, Dictionary<string, string> parameters) => Send("event", new { eventToken, parameters });

    public void SetPushToken(string token) => Send("push_token", new { token });

    public void TrackThirdPartySharing(bool isEnabled) => Send("third_party_sharing", new { isEnabled });

    static void Send(string what, object about) => PartnerServices.Post("adjust", new { what, about });
}
