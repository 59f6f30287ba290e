using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Vantro.Engine.Desktop;

/// <summary>Moves the window between its forms, and tells the game about the screen.</summary>
internal sealed unsafe class WindowDisplay : IDisplay, IDisposable
{
    private readonly DesktopWindow window;

    public WindowDisplay(DesktopWindow window)
    {
        this.window = window;
        Display.Host = this;
        Quality.Changed += FollowQuality;
        FollowQuality();
    }

    public FullScreenMode Mode
    {
        get
        {
            if (!window.Is(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN))
            {
                return FullScreenMode.Windowed;
            }

            return SDL_GetWindowFullscreenMode(window.Handle) == null ? FullScreenMode.FullScreenWindow : FullScreenMode.ExclusiveFullScreen;
        }
        set
        {
            if (value is FullScreenMode.ExclusiveFullScreen or FullScreenMode.FullScreenWindow)
            {
                FillScreen(FullSize, value == FullScreenMode.ExclusiveFullScreen);
                return;
            }

            SDL_SetWindowFullscreen(window.Handle, false);
            // The screen on which it was a window may be gone.
            window.KeepOnScreen();
        }
    }

    public Resolution Current => SDL_GetCurrentDisplayMode(Screen) is var mode && mode != null
        ? ResolutionOf(*mode)
        : new Resolution((int)window.Size.X, (int)window.Size.Y, 60);

    public IReadOnlyList<Resolution> Supported
    {
        get
        {
            int count;
            var modes = SDL_GetFullscreenDisplayModes(Screen, &count);
            var found = new List<Resolution>();
            for (var i = 0; i < count; i++)
            {
                found.Add(ResolutionOf(*modes[i]));
            }

            SDL_free(modes);
            if (found.Count == 0)
            {
                return [Current];
            }

            // The window's own size is in the list, so that a player who looks at the choice finds it.
            var own = new Resolution((int)window.Size.X, (int)window.Size.Y, found.Max(static size => size.RefreshRate));
            return [.. found.Append(own).Distinct().OrderByDescending(static size => size.Width * size.Height)];
        }
    }

    /// <summary>A window fills the screen as the desktop has it, and what fills it already keeps its size.</summary>
    private Vector2 FullSize => !window.Is(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) && SDL_GetDesktopDisplayMode(Screen) is var mode && mode != null
        ? new Vector2(mode->w, mode->h) * mode->pixel_density
        : window.Size;

    private SDL_DisplayID Screen => SDL_GetDisplayForWindow(window.Handle);

    public void Resize(int width, int height)
    {
        if (Mode is FullScreenMode.ExclusiveFullScreen or FullScreenMode.FullScreenWindow)
        {
            FillScreen(new Vector2(width, height), Mode == FullScreenMode.ExclusiveFullScreen);
            return;
        }

        SDL_RestoreWindow(window.Handle);
        SDL_SetWindowSize(window.Handle, (int)(width / window.PixelDensity), (int)(height / window.PixelDensity));
        window.KeepOnScreen();
    }

    public void BringForward() => window.Raise();

    public void Dispose()
    {
        Quality.Changed -= FollowQuality;
        Display.Host = null;
    }

    /// <summary>A screen that can't show exactly this size gets the nearest that it can; without one the desktop's own mode stays.</summary>
    private void FillScreen(Vector2 size, bool isExclusive)
    {
        if (!isExclusive && Mode == FullScreenMode.ExclusiveFullScreen && DesktopWindow.IsDrivenBy(DesktopWindow.Wayland))
        {
            // On a sharp screen the mouse would go on counting in the pixels of the former size, and press elsewhere.
            SDL_SetWindowFullscreen(window.Handle, false);
            SDL_SyncWindow(window.Handle);
        }

        SDL_DisplayMode nearest;
        isExclusive = isExclusive && SDL_GetClosestFullscreenDisplayMode(Screen, (int)size.X, (int)size.Y, 0, true, &nearest);
        SDL_SetWindowFullscreenMode(window.Handle, isExclusive ? &nearest : null);
        SDL_SetWindowFullscreen(window.Handle, true);
        // Whoever asks next finds the full screen.
        SDL_SyncWindow(window.Handle);
    }

    private static Resolution ResolutionOf(in SDL_DisplayMode mode) =>
        new((int)(mode.w * mode.pixel_density), (int)(mode.h * mode.pixel_density), (int)MathF.Round(mode.refresh_rate));

    private static void FollowQuality() => SDL_GL_SetSwapInterval(Quality.VerticalSync);
}
