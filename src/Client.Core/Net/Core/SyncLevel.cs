namespace Vantro.Networking.Core;

/// <summary>How much of the player's state the server shall send back with its answer.</summary>
public enum SyncLevel
{
    None, Regular, Full
}
