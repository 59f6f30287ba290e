using System;
using System.Collections.Generic;
using SDL;
using Vantro.Engine.Input;
using static SDL.SDL3;

namespace Vantro.Engine.Desktop;

/// <summary>
/// Shows the mouse as the game wants it. What the system has made of a picture is kept, as there are few, but it doesn't hold the picture itself: that leads to
/// all content of its game, and the next one in this window has its own.
/// </summary>
internal sealed unsafe class WindowCursor(DesktopWindow window)
{
    private readonly List<(WeakReference<MouseCursor> Cursor, nint Made)> kept = [];
    private MouseCursor? shown;

    /// <summary>For which the kept ones were made.</summary>
    private (float Scale, float Density) screen;

    public void Follow()
    {
        var current = (window.Scale, window.PixelDensity);
        if (ReferenceEquals(shown, Mouse.Cursor) && screen == current)
        {
            return;
        }

        if (screen != current)
        {
            screen = current;
            kept.ForEach(static one => SDL_DestroyCursor((SDL_Cursor*)one.Made));
            kept.Clear();
        }

        shown = Mouse.Cursor;
        SDL_SetCursor(shown is null ? SDL_GetDefaultCursor() : Get(shown));
    }

    private SDL_Cursor* Get(MouseCursor cursor)
    {
        var known = kept.Find(one => one.Cursor.TryGetTarget(out var of) && of == cursor).Made;
        if (known == 0)
        {
            kept.RemoveAll(Drop);
            kept.Add((new(cursor), known = (nint)Make(cursor)));
        }

        return (SDL_Cursor*)known;
    }

    /// <returns>False when the game may still want it.</returns>
    private static bool Drop((WeakReference<MouseCursor> Cursor, nint Made) one)
    {
        if (one.Cursor.TryGetTarget(out _))
        {
            return false;
        }

        SDL_DestroyCursor((SDL_Cursor*)one.Made);
        return true;
    }

    /// <summary>The game's picture is as large as a screen of twice the usual sharpness needs it.</summary>
    private SDL_Cursor* Make(MouseCursor cursor)
    {
        // X11 shows each pixel as it is, as Wayland does where the window counts in pixels. Elsewhere the size is that on a plain screen, and sharp ones find
        // the large picture beside it.
        var countsPixels = DesktopWindow.IsDrivenBy("x11") || (DesktopWindow.IsDrivenBy(DesktopWindow.Wayland) && screen.Density == 1);
        var share = countsPixels ? screen.Scale / 2 : 0.5f;
        var large = DesktopWindow.CopyOf(cursor.Picture);
        var own = SDL_ScaleSurface(large, (int)(large->w * share), (int)(large->h * share), SDL_ScaleMode.SDL_SCALEMODE_LINEAR);
        // Of two pictures Wayland takes any one on a plain screen.
        if (screen.Scale > 1 && !countsPixels)
        {
            SDL_AddSurfaceAlternateImage(own, large);
        }

        var made = SDL_CreateColorCursor(own, (int)(cursor.Hotspot.X * share), (int)(cursor.Hotspot.Y * share));
        SDL_DestroySurface(own);
        SDL_DestroySurface(large);
        return made;
    }
}
