using System;
using System.Numerics;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Vantro.Engine.Desktop;

/// <summary>The game's window with its OpenGL context.</summary>
public sealed unsafe class DesktopWindow : IDisposable
{
    /// <summary>Either way: a window may stand upright.</summary>
    public const int SmallestSide = 540;

    internal const string Wayland = "wayland";

    private const string GtkTheme = "GTK_THEME";

    private const int UsualWidth = 1600;
    private const int UsualHeight = 900;

    private const string WidthKey = "window_width";
    private const string HeightKey = "window_height";
    private const string MaximizedKey = "window_maximized";

    private readonly SDL_GLContextState* context;
    private readonly WaylandSight? sight;

    /// <summary>Whether its size is the player's own choice. Otherwise the program was started with another one.</summary>
    private readonly bool isPlayers;

    /// <summary>The size in which the next start opens it, unless somebody changes it.</summary>
    private (int Width, int Height) kept;

    public DesktopWindow(WindowOptions options)
    {
        SDL_SetHint(SDL_HINT_APP_NAME, options.Title);
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        // Fingers come as such; as a mouse beside it each would count twice.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        // A pen comes as a mouse, which can also point without a touch.
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        // The click that brings the window forward presses what it hits. On a Mac it only wakes the window, as everywhere there.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, OperatingSystem.IsMacOS() ? "0" : "1");
        if (options.OffScreen)
        {
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        }

        // GNOME draws no title bars, and the library that does so for us asks for no dark style. Above a picture that is always dark the bar would be white.
        // Only there: elsewhere it would reach whatever the desktop starts together with the window.
        var darkensBar = OperatingSystem.IsLinux() && !options.OffScreen && SDL_getenv_unsafe(GtkTheme) == null && SDL_getenv_unsafe("WAYLAND_DISPLAY") != null;
        if (darkensBar)
        {
            SDL_setenv_unsafe(GtkTheme, "Adwaita:dark", 0);
        }

        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw new NoDisplayException($"There is no display to open a window on ({SDL_GetError()}).");
        }

        SetContextAttributes();
        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        isPlayers = options is { FullScreen: false, OffScreen: false, Width: null, Height: null };
        if (options.FullScreen)
        {
            flags |= SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;
        }

        var (width, height) = options.OffScreen ? (UsualWidth, UsualHeight) : FindUsualSize();
        Handle = SDL_CreateWindow(options.Title, options.Width ?? width, options.Height ?? height, flags);
        if (darkensBar)
        {
            // The browser that a link opens would inherit it.
            SDL_unsetenv_unsafe(GtkTheme);
        }

        context = Handle == null ? null : SDL_GL_CreateContext(Handle);
        if (context == null)
        {
            var reason = SDL_GetError();
            SDL_Quit();
            throw new NoDisplayException($"The display has no OpenGL 3.3, which the game draws with ({reason}).");
        }

        SDL_SetWindowMinimumSize(Handle, SmallestSide, SmallestSide);
        if (isPlayers)
        {
            // Under Wayland a window that fills the screen, or half of it, goes back to its usual size when it is told the smallest one.
            if (Preferences.GetInt(MaximizedKey) == 1)
            {
                SDL_MaximizeWindow(Handle);
            }

            KeepOnScreen();
            SDL_SyncWindow(Handle);
            kept = Extent;
        }

        if (IsDrivenBy(Wayland))
        {
            sight = new WaylandSight(SDL_GetPointerProperty(SDL_GetWindowProperties(Handle), SDL_PROP_WINDOW_WAYLAND_SURFACE_POINTER, 0));
        }

        Gl = GL.GetApi(static name => SDL_GL_GetProcAddress(name));

        // Dark from the start, not what the memory held.
        Gl.ClearColor(0.024f, 0.039f, 0.078f, 1);
        Gl.Clear(ClearBufferMask.ColorBufferBit);
        Show();
    }

    public GL Gl { get; }

    /// <summary>In pixels.</summary>
    public Vector2 Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(Handle, &width, &height);
            return new Vector2(width, height);
        }
    }

    /// <summary>Pixels for each unit that events count in.</summary>
    public float PixelDensity => SDL_GetWindowPixelDensity(Handle);

    /// <summary>How much larger the desktop wants things than on a plain screen.</summary>
    public float Scale
    {
        get
        {
            // A full screen may have a size of its own, for which Wayland tells no scale.
            var isFull = sight != null && Is(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
            return isFull && SDL_GetDesktopDisplayMode(SDL_GetDisplayForWindow(Handle)) is var desktop && desktop != null
                ? Size.X / desktop->w
                : SDL_GetWindowDisplayScale(Handle);
        }
    }

    internal SDL_Window* Handle { get; }

    /// <summary>Whether the desktop has stopped to show it, without telling so.</summary>
    internal bool IsOutOfSight => sight is { IsLost: true };

    /// <summary>In units of the desktop.</summary>
    private (int Width, int Height) Extent
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(Handle, &width, &height);
            return (width, height);
        }
    }

    public void Show()
    {
        sight?.Ask();
        SDL_GL_SwapWindow(Handle);
    }

    /// <summary>Brings it in front of the others, also when it was minimised.</summary>
    public void Raise()
    {
        // Wayland lets no window come forward by itself, only one that has just appeared.
        if (sight != null && !Is(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS))
        {
            SDL_HideWindow(Handle);
            SDL_ShowWindow(Handle);
            sight.Regain();
            return;
        }

        // A window that isn't minimised would lose its full size.
        if (SDL_GetWindowFlags(Handle).HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED))
        {
            SDL_RestoreWindow(Handle);
        }

        SDL_RaiseWindow(Handle);
    }

    /// <summary>What the desktop speaks with its windows.</summary>
    internal static bool IsDrivenBy(string driver) => SDL_GetCurrentVideoDriver() == driver;

    /// <summary>Whether one of these states is the window's.</summary>
    internal bool Is(SDL_WindowFlags states) => (SDL_GetWindowFlags(Handle) & states) != 0;

    /// <summary>
    /// Has the next start open the window as it is now. A size that nobody has changed isn't kept: a desktop that had less room, or left some out by mistake, would make it smaller and smaller.
    /// </summary>
    internal void Remember()
    {
        if (!isPlayers || Is(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED))
        {
            return;
        }

        var isMaximized = Is(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED);
        Preferences.SetInt(MaximizedKey, isMaximized ? 1 : 0);
        if (!isMaximized && Extent is var size && size != kept)
        {
            Preferences.SetInt(WidthKey, size.Width);
            Preferences.SetInt(HeightKey, size.Height);
            kept = size;
        }
    }

    /// <summary>Brings all of the window with its frame onto its screen. Where no frame is told of, the desktop itself sees to it.</summary>
    internal void KeepOnScreen()
    {
        // What was asked of it just now may still be on its way.
        SDL_SyncWindow(Handle);
        SDL_Rect room;
        int top, left, bottom, right, width, height, x, y;
        if (Is(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED)
            || !FindRoom(&room) || !SDL_GetWindowBordersSize(Handle, &top, &left, &bottom, &right)
            || !SDL_GetWindowSize(Handle, &width, &height) || !SDL_GetWindowPosition(Handle, &x, &y))
        {
            return;
        }

        var (fittingWidth, fittingHeight) = (Math.Min(width, room.w - left - right), Math.Min(height, room.h - top - bottom));
        if ((fittingWidth, fittingHeight) != (width, height))
        {
            SDL_SetWindowSize(Handle, fittingWidth, fittingHeight);
        }

        var (fittingX, fittingY) = (Math.Clamp(x, room.x + left, room.x + room.w - right - fittingWidth), Math.Clamp(y, room.y + top, room.y + room.h - bottom - fittingHeight));
        if ((fittingX, fittingY) != (x, y))
        {
            SDL_SetWindowPosition(Handle, fittingX, fittingY);
        }
    }

    /// <summary>A screen that was just taken away may still count as the window's own, and has no room any more.</summary>
    private bool FindRoom(SDL_Rect* room) =>
        SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(Handle), room) && room->w > 0 || SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), room) && room->w > 0;

    /// <param name="picture">In <see cref="TextureFormat.ARGB32"/>.</param>
    public void SetIcon(Texture picture)
    {
        var surface = CopyOf(picture);
        SDL_SetWindowIcon(Handle, surface);
        SDL_DestroySurface(surface);
    }

    /// <summary>A picture as the system takes them, upright.</summary>
    internal static SDL_Surface* CopyOf(Texture picture)
    {
        // Alpha lies first in memory, which makes it the lowest byte of a number.
        var surface = SDL_CreateSurface(picture.Width, picture.Height, SDL_PixelFormat.SDL_PIXELFORMAT_BGRA8888);
        var row = picture.Width * 4;
        for (var y = 0; y < picture.Height; y++)
        {
            var line = new Span<byte>((byte*)surface->pixels + (picture.Height - 1 - y) * surface->pitch, row);
            picture.Data.AsSpan(y * row, row).CopyTo(line);
        }

        return surface;
    }

    public void Dispose()
    {
        Gl.Dispose();
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(Handle);
        SDL_Quit();
    }

    /// <summary>The player's own, if there is one. On a small screen the window would hang over all its edges.</summary>
    private static (int Width, int Height) FindUsualSize()
    {
        var screen = SDL_GetPrimaryDisplay();
        // More than 1 where the desktop counts in pixels, and its screen has small ones.
        var scale = Math.Max(1, SDL_GetDisplayContentScale(screen));
        var (width, height) = (Preferences.GetInt(WidthKey, (int)(UsualWidth * scale)), Preferences.GetInt(HeightKey, (int)(UsualHeight * scale)));
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(screen, &room) || Preferences.Has(WidthKey) && width <= room.w && height <= room.h)
        {
            return (width, height);
        }

        // Wayland tells nothing of panels and title bars, and GNOME maximises a new window that takes more than four fifths of the room between them.
        var share = IsDrivenBy(Wayland) ? 0.84f : 1;
        return (Math.Min(width, (int)(room.w * share)), Math.Min(height, (int)(room.h * share)));
    }

    private static void SetContextAttributes()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        // The scene is drawn into a target of its own; the window only takes finished pictures.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
    }
}
