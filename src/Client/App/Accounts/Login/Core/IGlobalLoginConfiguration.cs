using System.Collections.Generic;

namespace Vantro.Engine.Login.Core;

/// <summary>
/// The ways of signing in that this device offers. Each has an id, under which its creator is registered, and the name of its
/// configuration.
/// </summary>
public interface IGlobalLoginConfiguration
{
    string GetPlatformId(string authenticationConfigurationName);
    string GetPlatformName(string platformId);

    /// <summary>Ids, in spite of its name, as in the two that follow.</summary>
    List<string> GetAvailablePlatformNames();

    List<string> GetStartupPlatformNames();
    string GetForcedPlatformName();

    /// <summary>The id for a manual login that names none.</summary>
    string GetDefaultConfigurationName();

    IAuthenticationPlatform? GetPlatform(string platformFactoryID, IAuthenticationService authenticationService);
    bool CheckValidPlatform(string platformFactorId, LoginType loginType);
}
