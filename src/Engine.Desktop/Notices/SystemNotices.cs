using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;
using System.Text;
using System.Threading.Tasks;
using SDL;
using static SDL.SDL3;

namespace Vantro.Engine.Desktop;

/// <summary>
/// Notifications of Windows and macOS. Where they can't be shown, the taskbar or the dock calls the player. On Linux the same functions would have the
/// game wait for a desktop that hangs, see <see cref="BusNotices"/>.
/// </summary>
/// <param name="program">As the player knows it.</param>
internal sealed unsafe class SystemNotices(DesktopWindow window, string program) : INotices
{
    private readonly Dictionary<uint, Action> shown = [];

    public Task<NoticeOutcome> ShowAsync(string? title, string text, Action opened)
    {
        uint id;
        fixed (byte* titleText = Encoding.UTF8.GetBytes((title ?? program) + '\0'), words = Encoding.UTF8.GetBytes(text + '\0'))
        {
            id = SDL_ShowNotification(titleText, words, null, null, 0);
        }

        if (id == 0)
        {
            SDL_FlashWindow(window.Handle, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
            return Task.FromResult(NoticeOutcome.NoService);
        }

        shown[id] = opened;
        return Task.FromResult(NoticeOutcome.Shown);
    }

    /// <summary>Only what was shown: before the first one there is nobody who could take something back.</summary>
    public void Withdraw()
    {
        foreach (var id in shown.Keys)
        {
            SDL_RemoveNotification(id);
        }

        shown.Clear();
    }

    /// <summary>The player has clicked on it.</summary>
    public void Open(uint id)
    {
        if (shown.Remove(id, out var opened))
        {
            window.Raise();
            MainThread.Post(opened);
        }
    }

    // The package has these functions, but doesn't name them yet.
    [DllImport("SDL3")]
    private static extern uint SDL_ShowNotification(byte* title, byte* message, SDL_Surface* image, void* actions, int count);

    [DllImport("SDL3")]
    private static extern byte SDL_RemoveNotification(uint id);
}
