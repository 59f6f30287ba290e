namespace Vantro.Orvex.Notifications;

/// <summary>What a badge shows: how much is new, or only that something is.</summary>
public enum PipNotificationIconType
{
    Number, ExclamationMark
}
