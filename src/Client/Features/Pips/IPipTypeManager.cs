namespace Vantro.Orvex.Notifications;

/// <summary>
/// Watches one feature and counts for its badges. A class of the client that implements it is found by itself; it is made with the program,
/// before any service, and lives on through logins.
/// </summary>
public interface IPipTypeManager
{
    /// <summary>A player has signed in. The game's services come right after, so ask them only when there is news.</summary>
    void Initialize();

    /// <summary>Forgets everything of a player who has gone.</summary>
    void Clear();
}
