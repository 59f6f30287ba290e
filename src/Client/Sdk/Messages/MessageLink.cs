using System;

namespace Halvane.InAppMessaging;

/// <summary>Where the buttons of messages lead.</summary>
public static class MessageLink
{
    /// <summary>Pages open in the browser, everything else is a link into the game. Empty leads nowhere.</summary>
    public static void Open(string? address)
    {
        if (string.IsNullOrEmpty(address))
            return;

        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps))
            OrvexApp.Follow(address);
        else
            HalvanePlatform.Instance.HandleNativeOpenUrl(address);
    }
}
