using Newtonsoft.Json.Linq;

namespace Halvane.InAppMessaging.Config;

/// <summary>Where the messaging server is, and what opens it. The game may come with settings of its own.</summary>
public class MessagingConfig : SettingsAsset, IConfig
{
    public const string MessagingConfigName = "MessagingConfig";

    const string Resource = "Halvane/" + MessagingConfigName;

    static MessagingConfig? _messagingConfig;

    [Stored] string _messagingServerHost = "";
    [Stored] string _messagingServerToken = "";

    /// <summary>The program brings it; no file of the game holds it.</summary>
    public static string DefaultToken => SdkHosts.MessagingToken;

    /// <summary>Empty for the publisher's own.</summary>
    public string MessagingServerHost => _messagingServerHost;
    public string MessagingServerToken => _messagingServerToken == "" ? DefaultToken : _messagingServerToken;

    public static MessagingConfig GetConfig(bool reload)
    {
        if (_messagingConfig == null || reload)
            _messagingConfig = LoadFromResources();
        return _messagingConfig;
    }

    string IConfig.Name() => MessagingConfigName;

    public SettingsAsset GetAsset() => this;

    public void Load(string appConfig, JToken appConfigJson) =>
        (_messagingServerHost, _messagingServerToken) = ((string?)appConfigJson["messagingServerHost"] ?? "", (string?)appConfigJson["messagingServerToken"] ?? "");

    public bool Validate() => true;

    static MessagingConfig LoadFromResources() => PackagedResources.Load<MessagingConfig>(Resource) is { } packaged ? packaged : Create<MessagingConfig>();
}
