using System;
using System.Globalization;

namespace Vantro.Orvex.PushNotifications;

/// <summary>
/// Keeps what the player reads on the desktop, while the game is out of sight, in step with something that takes time. One more is a class
/// derived from this with a category of its own, and its element in PushNotifications.master.xml.
/// </summary>
public abstract class NotificationCreator : SessionListener
{
    protected abstract int Category { get; }

    protected void Queue(string identifier, LocaleTextContext message, TimeSpan time)
    {
        Cancel(identifier);
        if (time >= TimeSpan.FromSeconds(1))
            Hub.PushNotificationManager.EnqueueLocalNotification(message, (int)time.TotalSeconds, identifier, Category);
    }

    protected void Cancel(string identifier) => Hub.PushNotificationManager.DequeueLocalNotification(identifier, Category);

    /// <param name="nameTemplate">Gets the id of what the message is about; its name is put into the message.</param>
    protected static LocaleTextContext WithName(LocaleTextContext message, LocaleTextContext? nameTemplate, long id) => LocaleTextContext.IsNullOrEmpty(nameTemplate) ? message
        : new LocaleTextContext(message)
        {
            TextParameters = [LocaleUtilities.Localize(new LocaleTextContext(nameTemplate) { IdentifierParameters = [id], OverrideBaseIdentifier = true }, false, false)]
        };

    protected static string Text(long id) => id.ToString(CultureInfo.InvariantCulture);
}
