using Vantro.Client.Core;

namespace Halvane;

[NotBuilt]
public static class Bugsnag
{
    /// <summary>What the client was doing, for error reports.</summary>
    public static string Context { get; set; }
}
