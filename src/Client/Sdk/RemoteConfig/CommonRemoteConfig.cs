using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>How long the settings are good for.</summary>
public class CommonRemoteConfig : IRemoteConfigProcessor
{
    const string ConfigFreshnessKey = "ZR.Config.ConfigFreshness";
    const float DefaultFreshness = 60;

    public static readonly CommonRemoteConfig Instance = new();

    /// <summary>Minutes for which a configuration counts as fresh.</summary>
    public static float ConfigFreshness { get; private set; } = DefaultFreshness;

    public void LoadCachedValues() => ConfigFreshness = Preferences.GetFloat(ConfigFreshnessKey, DefaultFreshness);

    public void StoreValues() => Preferences.SetFloat(ConfigFreshnessKey, ConfigFreshness);

    public void ProcessRemoteConfig(JToken json)
    {
        if ((float?)json["general"]?["config_freshness"] is { } minutes)
            ConfigFreshness = minutes > 0 ? minutes : DefaultFreshness;
    }
}
