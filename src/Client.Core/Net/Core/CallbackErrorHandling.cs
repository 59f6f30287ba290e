namespace Vantro.Networking.Core;

/// <summary>What becomes of an error beside the caller's hearing of it. Without a word it is told to the player.</summary>
public enum CallbackErrorHandling
{
    NotSpecified,

    /// <summary>The player's whole state is fetched again.</summary>
    Ignore,
    HandleError,
    HandleErrorAndAllowReload,

    /// <summary>Nothing: the caller tells the player, or there is nothing to tell.</summary>
    LeaveToCaller,

    /// <summary>Like <see cref="LeaveToCaller"/>, also when nobody answers: the game can go on without it, and the next sync tells of a lost connection.</summary>
    LeaveAllToCaller
}
