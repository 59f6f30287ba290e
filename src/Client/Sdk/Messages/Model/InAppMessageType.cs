namespace Halvane.InAppMessaging.Models;

/// <summary>How a message is shown. It travels by its name.</summary>
public enum InAppMessageType
{
    /// <summary>Of a kind that this version doesn't know.</summary>
    DEFAULT,

    /// <summary>By the game itself.</summary>
    TRIGGERED,
    SYSTEM_DIALOG,
    LOCAL_NOTIFICATION,

    /// <summary>From a layout that comes with it.</summary>
    RICH_MESSAGE
}
