using System;
using System.Collections.Generic;

namespace Vantro.Engine.Login;

/// <summary>The ways of signing in that this build contains. Each registers itself before the first scene.</summary>
public static class AuthenticationPlatformFactory
{
    static readonly Dictionary<string, IAuthenticationFactoryCreator> _platformIndex = new();

    public static void RegisterPlatformType(string platformID, IAuthenticationFactoryCreator creator)
    {
        if (platformID == null)
            throw new ArgumentNullException(nameof(platformID), "platformID can not be null");
        if (creator == null)
            throw new ArgumentNullException(nameof(creator), "creator can not be null");
        _platformIndex[platformID] = creator;
    }

    public static bool CheckForPlatformRegistered(string platformID) => _platformIndex.ContainsKey(platformID);

    /// <summary>Null when the build lacks that platform.</summary>
    public static IAuthenticationPlatform? InstantiatePlatform(AuthenticationConfiguration platformConfiguration, IAuthenticationService authenticationService)
    {
        if (platformConfiguration == null)
            throw new ArgumentNullException(nameof(platformConfiguration), "platformConfiguration can not be null");
        return _platformIndex.TryGetValue(platformConfiguration.PlatformFactoryId, out IAuthenticationFactoryCreator? creator)
            ? creator.CreateInstance(platformConfiguration.PlatformConfiguration, authenticationService, platformConfiguration.AdditionalConfig)
            : null;
    }

    public static void Reset() => _platformIndex.Clear();
}
