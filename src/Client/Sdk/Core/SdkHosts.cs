namespace Halvane;

/// <summary>Where the publisher's own servers are. The program says so before the SDK starts; what isn't named is never asked.</summary>
public static class SdkHosts
{
    public static string RemoteConfig { get; set; } = "";
    public static string Privacy { get; set; } = "";

    /// <summary>Has the messages that the game shows its players.</summary>
    public static string Messaging { get; set; } = "";

    /// <summary>Opens <see cref="Messaging"/>.</summary>
    public static string MessagingToken { get; set; } = "";

    /// <summary>What players can read in their browser: "/terms" and "/privacy".</summary>
    public static string Pages { get; set; } = "";

    /// <summary>Signs people in, by a page in their browser.</summary>
    public static string Identity { get; set; } = "";

    /// <summary>Takes what the libraries of other companies would send home.</summary>
    public static string Partners { get; set; } = "";

    /// <summary>Where the provider of customer support keeps the help pages of its games.</summary>
    public static string HelpCentre { get; set; } = "";

    /// <summary>The collector of analytics; "{0}" stands for the key that names the game.</summary>
    public static string Collector { get; set; } = "";

    /// <summary>The service that draws curves of measurements; its account may stand in the address, as in "https://NAME:TOKEN@HOST".</summary>
    public static string Metrics { get; set; } = "";

    /// <summary>Where developers get a device's logs: a bucket of an object store, with the account in the address, as in "https://NAME:KEY@HOST/BUCKET".</summary>
    public static string Diagnostics { get; set; } = "";

    /// <summary>Knows those who test the game, and what they are to test.</summary>
    public static string Automation { get; set; } = "";
}
