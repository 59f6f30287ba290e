using System.Collections.Generic;
using SDL;
using Vantro.Engine.Input;
using static SDL.SDL3;

namespace Vantro.Engine.Desktop;

/// <summary>Shows the mouse as the game wants it. What the system has made of a picture is kept, as there are few.</summary>
internal sealed unsafe class WindowCursor
{
    private readonly Dictionary<MouseCursor, nint> made = [];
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
        if (!made.TryGetValue(cursor, out var own))
        {
            made.Add(cursor, own = (nint)Make(cursor));
        }

        return (SDL_Cursor*)own;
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
