namespace Halvane;

/// <summary>Who sends a notification, as its payload says it.</summary>
public class NotificationType(string value)
{
    public string Value => value;

    /// <summary>A notice of one of the publisher's campaigns.</summary>
    public static NotificationType Remote => new("remote");
}
