using System.Collections.Generic;

namespace Vantro.Orvex.Login.LoginSystem;

public class OrvexAnalyticsAdapter : IAnalyticsAdapter
{
    public string Name => "halvane_device_token";
    public string Token => Hub.AnalyticsSystem.DeviceToken ?? "";
    public string Referrer => "";
    public string Campaign => "";
    public bool AnalyticsEnabled => true;

    public void PostEvent(string eventName, Dictionary<string, object?> parameters) =>
        Hub.AnalyticsSystem.PostLoginEvent(AnalyticsTarget.Both, eventName, parameters);
}
