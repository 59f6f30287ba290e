namespace Vantro.Orvex.Notifications;

/// <summary>
/// Watches one feature and counts for its badges. A class of the client that implements it is found by itself; it is made once and lives on
/// through logins.
/// </summary>
public interface IPipTypeManager
{
    /// <summary>A player has signed in.</summary>
    void Initialize();

    /// <summary>He has gone, and nothing of him may stay.</summary>
    void Clear();
}
