using System;
using System.ComponentModel;
using System.Diagnostics;
using SDL;

namespace Vantro.Engine.Desktop;

/// <summary>The player's browser, as Wayland wants it called.</summary>
public static class WaylandBrowser
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    /// <summary>Shows a page in front of the game. A browser that runs already may come forward only with a token for the player's press, of which the system's own opener knows nothing.</summary>
    /// <returns>False where that opener is to do it: on other desktops, and where there is no browser, as SDL doesn't tell that.</returns>
    public static bool TryOpen(string address) => DesktopWindow.IsDrivenBy(DesktopWindow.Wayland) && IsThere() && SDL3.SDL_OpenURL(address);

    private static bool IsThere()
    {
        try
        {
            using var question = Process.Start(new ProcessStartInfo("xdg-mime", ["query", "default", "x-scheme-handler/https"]) { RedirectStandardOutput = true })!;
            return question.WaitForExit(Patience) && question.StandardOutput.ReadToEnd().Trim() != "";
        }
        catch (Win32Exception)
        {
            return false;
        }
    }
}
