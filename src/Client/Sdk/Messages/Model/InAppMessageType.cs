namespace Halvane.InAppMessaging.Models;

/// <summary>How a message is shown. It travels by its name.</summary>
public enum InAppMessageType
{
    /// <summary>A kind that this version doesn't know.</summary>
    DEFAULT,

    /// <summary>The game shows it itself.</summary>
    TRIGGERED,
    SYSTEM_DIALOG,
    LOCAL_NOTIFICATION,

    /// <summary>The message has a layout that comes with it.</summary>
    RICH_MESSAGE
}
