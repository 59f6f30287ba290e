using SDL;
using static SDL.SDL3;

namespace Vantro.Engine.Desktop;

/// <summary>Hands the window's events to the engine.</summary>
internal sealed unsafe class EventPump(DesktopWindow window)
{
    /// <summary>While minimised the game runs on slowly.</summary>
    private const int HiddenFrameMilliseconds = 100;

    private const int PlainDpi = 96;

    public bool IsHidden { get; private set; }

    public void Read()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            Take(e);
        }
    }

    /// <summary>Passes the time of a frame that nobody sees.</summary>
    public void WaitForOne() => SDL_WaitEventTimeout(null, HiddenFrameMilliseconds);

    public void UpdateScreen()
    {
        var size = window.Size;
        Screen.SetSize((int)size.X, (int)size.Y);
        Screen.Dpi = PlainDpi * window.Scale;
    }

    private void Take(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                Loop.Quit();
                break;
            case SDL_EventType.SDL_EVENT_LOW_MEMORY:
                Loop.TellLowMemory();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                UpdateScreen();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                Hide(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
            case SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                Hide(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                Loop.Focus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                Loop.Focus(false);
                break;
        }
    }

    private void Hide(bool hidden)
    {
        if (IsHidden != hidden)
        {
            IsHidden = hidden;
            Loop.Pause(hidden);
        }
    }
}
