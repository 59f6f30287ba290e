/*
 * Holds what the game tells the SDK: build type, keys, bundle id and log level. GetConfig loads
 * the packaged asset and keeps it in a static field until a reload is asked for, and GetApiKey
 * goes through it. Load replaces the app key and the API key of one instance, and Validate then
 * asks only whether there is an API key.
 */
using System;
using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>What all packages of the SDK have to know about the game.</summary>
public class CommonConfig : SettingsAsset, IConfig, ICommonConfig
{
    public const string CommonConfigName = "CommonConfig";
    /// <summary>
    /// ParseBuildType looks for this text and the next among the members of BuildType, so a rename
    /// has to be made in both places.
    /// </summary>
    public const string ProductionBuildName = "Production";
    public const string DebugBuildName = "Debug";

    const string Resource = "Halvane/" + CommonConfigName;

    static CommonConfig? _commonConfig;

    [Stored] string _buildType = ProductionBuildName;
    [Stored] string _appKey = "";

    /// <summary>Names the game to the publisher's servers. It opens nothing.</summary>
    [Stored] string _apiKey = "";
    [Stored] string _nonMobileBundleId = "";
    [Stored] SDKLogLevels logLevel = SDKLogLevels.Warning;

    public bool IsProductionMode => _buildType == ProductionBuildName;
    public SDKLogLevels LogLevel => logLevel;
    public string BuildType => _buildType;
    public string AppKey => _appKey;
    public string ApiKey => _apiKey;
    public string NonMobileBundleId => _nonMobileBundleId;

    /// <summary>Null when the game ships without.</summary>
    public static CommonConfig? GetConfig(bool reload)
    {
        // As long as loading gives null, each call tries again; a config that was found is loaded
        // again only on reload.
        if (_commonConfig == null || reload)
            _commonConfig = PackagedResources.Load<CommonConfig>(Resource);
        return _commonConfig;
    }

    public static string? GetApiKey(bool reload)
    {
        // The pattern fails for a missing config as well as for an empty key, so both log the
        // error and give null.
        if (GetConfig(reload) is { _apiKey.Length: > 0 } config)
            return config._apiKey;

        ZRLogger.LogError("There's no apiKey setup. Please follow the documentation to load the a valid SDK config.");
        return null;
    }

    public void SetProductionMode(bool isProdMode) => _buildType = isProdMode ? ProductionBuildName : DebugBuildName;

    public BuildType ParseBuildType()
    {
        try
        {
            // Case counts: "Debug" is parsed, but "debug" throws and ends as Production.
            return Enum.Parse<BuildType>(_buildType);
        }
        catch (ArgumentException e)
        {
            ZRLogger.LogError($"{e.Message}: Failed to parse analytics build type - please check that this is valid in the Halvane Configuration Window");
            return Halvane.BuildType.Production;
        }
    }

    string IConfig.Name() => CommonConfigName;

    public SettingsAsset GetAsset() => this;

    /// <summary>
    /// JSON without this entry leaves the API key empty, which Validate then refuses.
    /// </summary>
    public void Load(string appConfig, JToken appConfigJson) => (_appKey, _apiKey) = (appConfig, (string?)appConfigJson["UlmoraKey"] ?? "");

    public bool Validate() => !string.IsNullOrEmpty(_apiKey);
}
