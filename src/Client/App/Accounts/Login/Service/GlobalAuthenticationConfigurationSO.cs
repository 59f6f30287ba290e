using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;

namespace Vantro.Engine.Login;

/// <summary>Which ways of signing in the game offers on each operating system, and in which order a start tries them.</summary>
public class GlobalAuthenticationConfigurationSO : SettingsAsset, IGlobalLoginConfiguration
{
    public const string ResourcePath = "Authentication/GlobalAuthenticationConfiguration";

    [Stored] public List<PlatformOSConfiguration> PlatformOSConfigurations = new();
    [Stored] public LogLevel GlobalLogLevel = LogLevel.Error;

    PlatformOSConfiguration? _OSConfiguration;

    public LogLevel LogLevel => GlobalLogLevel;
    public PlatformOSConfiguration OSConfiguration => _OSConfiguration ??= Choose();

    public string GetPlatformId(string authenticationConfigurationName) =>
        Find(offered => offered.PlatformConfiguration.Name == authenticationConfigurationName)?.PlatformFactoryId ?? "";

    public string GetPlatformName(string platformId) => ById(platformId)?.PlatformConfiguration.Name ?? "";

    public List<string> GetAvailablePlatformNames() => OSConfiguration.AvailablePlatforms.Select(offered => offered.PlatformFactoryId).ToList();

    public List<string> GetStartupPlatformNames() => OSConfiguration.StartupLoginOrder.Select(offered => offered.PlatformFactoryId).ToList();

    public string GetForcedPlatformName() => OSConfiguration.ForcedFirstPlatform is var forced && forced != null ? forced.PlatformFactoryId : "";

    public string GetDefaultConfigurationName() => OSConfiguration.StartupLoginOrder[0].PlatformFactoryId;

    public IAuthenticationPlatform? GetPlatform(string platformFactoryID, IAuthenticationService authenticationService)
    {
        AuthenticationConfiguration? configuration = ById(platformFactoryID);
        if (configuration == null)
        {
            WarnUnsupported(platformFactoryID, authenticationService);
            return null;
        }
        IAuthenticationPlatform? platform = AuthenticationPlatformFactory.InstantiatePlatform(configuration, authenticationService);
        if (platform == null)
            authenticationService.LoginAdapter.LoggerAdapter.Log(LogLevel.Warning, "Unsupported authentication {0}", configuration.PlatformConfiguration.Name);
        return platform;
    }

    /// <summary>Goes by the name of the asset.</summary>
    public bool CheckValidPlatform(string platformFactorId, LoginType loginType)
    {
        AuthenticationConfiguration? configuration = ByAssetName(platformFactorId);
        if (configuration == null)
            return false;
        return loginType switch
        {
            LoginType.Manual => true,
            LoginType.Automatic => configuration.PlatformConfiguration.AllowAutomaticMode,
            _ => throw new ArgumentOutOfRangeException(nameof(loginType)),
        };
    }

    public bool CheckRequiresWarmup(string configurationId, IAuthenticationService authenticationService)
    {
        AuthenticationConfiguration? configuration = ById(configurationId);
        if (configuration != null)
            return configuration.RequireWarmup;
        WarnUnsupported(configurationId, authenticationService);
        return false;
    }

    public string GetConfigurationPlatformSource(string configurationName, bool useLegacy, IAuthenticationService authenticationService)
    {
        AuthenticationConfiguration? configuration = ByAssetName(configurationName);
        if (configuration == null)
        {
            WarnUnsupported(configurationName, authenticationService);
            return "";
        }
        return (useLegacy && configuration.AdditionalConfig is AuthenticationConfiguration legacy ? legacy : configuration).PlatformConfiguration.PlatformSource;
    }

    static void WarnUnsupported(string name, IAuthenticationService service) =>
        service.LoginAdapter.LoggerAdapter.Log(LogLevel.Warning, "Unsupported authentication configuration {0}", name);

    AuthenticationConfiguration? ById(string id) => Find(offered => offered.PlatformFactoryId == id);

    AuthenticationConfiguration? ByAssetName(string name) => Find(offered => offered.Name == name);

    AuthenticationConfiguration? Find(Predicate<AuthenticationConfiguration> condition) => OSConfiguration.AvailablePlatforms.Find(condition);

    PlatformOSConfiguration Choose()
    {
        PlatformOSConfiguration chosen = PlatformOSConfigurations.Find(entry => entry is { IsValid: true } && entry.RuntimePlatform == AppInfo.Platform)
            ?? throw new SerializationException("Invalid OS configuration");
        chosen.StartupLoginOrder.RemoveAll(missing => missing == null);
        if (chosen.StartupLoginOrder.Count == 0)
            throw new SerializationException("OSConfiguration.StartupLoginOrder empty");
        chosen.AvailablePlatforms.RemoveAll(missing => missing == null);
        if (chosen.AvailablePlatforms.Count == 0)
            throw new SerializationException("OsConfiguration.AvailablePlatforms empty");
        return chosen;
    }
}
