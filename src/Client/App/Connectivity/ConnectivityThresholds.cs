namespace Vantro.Client.Core;

/// <summary>Says when a connection counts as bad or lost.</summary>
public class ConnectivityThresholds : SettingsAsset
{
    /// <summary>Milliseconds of ping from which the player is warned.</summary>
    [Stored] public int WarningConnectionPing = 250;

    /// <summary>Milliseconds of ping that count as an error.</summary>
    [Stored] public int ErrorConnectionPing = 500;

    /// <summary>Seconds that one disconnection may last.</summary>
    [Stored] public float SingleDisconnectTimeout = 5;

    /// <summary>How many disconnections may be remembered at a time.</summary>
    [Stored] public float RecurringDisconnectCount = 3;

    /// <summary>Seconds for which a disconnection is remembered.</summary>
    [Stored] public float RecurringDisconnectSeconds = 5;
}
