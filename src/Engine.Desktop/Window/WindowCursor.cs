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
internal sealed unsafe class WindowCursor
{
    private readonly List<(WeakReference<MouseCursor> Cursor, nint Made)> kept = [];
    private MouseCursor? shown;

    public void Follow()
    {
        if (ReferenceEquals(shown, Mouse.Cursor))
        {
            return;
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

    /// <summary>The system takes the size that fits the screen.</summary>
    private static SDL_Cursor* Make(MouseCursor cursor)
    {
        var large = DesktopWindow.CopyOf(cursor.Picture);
        var plain = SDL_ScaleSurface(large, large->w / 2, large->h / 2, SDL_ScaleMode.SDL_SCALEMODE_LINEAR);
        SDL_AddSurfaceAlternateImage(plain, large);
        var made = SDL_CreateColorCursor(plain, (int)cursor.Hotspot.X / 2, (int)cursor.Hotspot.Y / 2);
        SDL_DestroySurface(plain);
        SDL_DestroySurface(large);
        return made;
    }
}
