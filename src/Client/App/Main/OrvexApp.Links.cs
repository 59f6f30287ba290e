using System;
using System.ComponentModel;
using System.Diagnostics;

namespace Vantro.Client.Core;

public partial class OrvexApp
{
    /// <summary>A browser that ends with an error after a longer time has shown the page.</summary>
    static readonly TimeSpan OpeningTime = TimeSpan.FromSeconds(10);

    MessageBoxContext? _cantOpenUrlContext;

    /// <summary>The system's own opener gets the address as its one argument; no shell reads it.</summary>
    public static Func<string, Process?> StartBrowser { get; set; } = static address => Process.Start(new ProcessStartInfo(address) { UseShellExecute = true });

    /// <summary>
    /// Follows a link into the game, or opens a web address in the browser. News and chat bring links of anybody, so nothing else is opened.
    /// </summary>
    /// <param name="onUnopened">Hears it when there turns out to be no browser after all.</param>
    public bool OpenUrl(string url, Action? onUnopened = null)
    {
        if (Hub.DeepLinkingManager != null && Hub.DeepLinkingManager.TryOpenUrl(url))
            return true;
        if (Uri.TryCreate(url, UriKind.Absolute, out var address) &&
            (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps) && TryOpen(address, onUnopened))
            return true;

        TellThatItCantBeOpened();
        return false;
    }

    /// <summary>Leads where a link leads; the player hears when that can't be opened.</summary>
    public static void Follow(string link) => Hub.App.OpenUrl(link);

    void TellThatItCantBeOpened()
    {
        if (_cantOpenUrlContext == null)
        {
            _cantOpenUrlContext = MessageBoxContext.Message(
                new LocaleTextContext("shared_error_title", "shared_common"), new LocaleTextContext("browser_disabled", "game_settings"));
        }

        if (MessageBox.CanShow())
            MessageBox.Show(_cantOpenUrlContext);
    }

    bool TryOpen(Uri address, Action? onUnopened)
    {
        try
        {
            if (StartBrowser(address.AbsoluteUri) is { } opener)
                Watch(opener, onUnopened);
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    /// <summary>Whether there is a browser, some systems find out only after they have said yes.</summary>
    void Watch(Process opener, Action? onUnopened)
    {
        var start = Clock.Source.GetTimestamp();
        opener.Exited += (_, _) =>
        {
            var hasFailed = opener.ExitCode != 0 && Clock.Source.GetElapsedTime(start) < OpeningTime;
            opener.Dispose();
            if (hasFailed)
                MainThread.Post(TellThatItCantBeOpened + onUnopened);
        };
        opener.EnableRaisingEvents = true;
    }
}
