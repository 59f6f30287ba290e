using System.Collections.Generic;

namespace Vantro.Engine.Login;

/// <summary>The ways of signing in that one operating system offers, and the order in which a start tries them.</summary>
public class PlatformOSConfiguration
{
    [Stored] public RuntimePlatform RuntimePlatform;

    /// <summary>Tried before all others at the start.</summary>
    [Stored] public AuthenticationConfiguration ForcedFirstPlatform = null!;

    [Stored] public List<AuthenticationConfiguration> StartupLoginOrder = new();

    /// <summary>Nobody can sign in by any other way.</summary>
    [Stored] public List<AuthenticationConfiguration> AvailablePlatforms = new();

    public bool IsValid => StartupLoginOrder is { Count: > 0 } && AvailablePlatforms is { Count: > 0 };
}
