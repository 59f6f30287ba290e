using System;
using System.ComponentModel;
using System.Diagnostics;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Client.Core;

public partial class OrvexApp
{
    MessageBoxContext _cantOpenUrlContext;

    /// <summary>
    /// Follows a link into the game, or opens a web address in the browser. News and chat bring links of anybody, so nothing else is opened.
    /// </summary>
    public bool OpenUrl(string url)
    {
        if (Hub.DeepLinkingManager != null && Hub.DeepLinkingManager.TryOpenUrl(url))
            return true;
        if (Uri.TryCreate(url, UriKind.Absolute, out var address) &&
            (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps) && TryOpen(address))
            return true;

        if (_cantOpenUrlContext == null)
        {
            _cantOpenUrlContext = MessageBoxContext.Message(
                new LocaleTextContext("shared_error_title", "shared_common"), new LocaleTextContext("browser_disabled", "game_settings"));
        }

        if (MessageBox.CanShow())
            MessageBox.Show(_cantOpenUrlContext);
        return false;
    }

    static bool TryOpen(Uri address)
    {
        try
        {
            // The system's own opener gets the address as its one argument; no shell reads it.
            using var browser = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }
}
