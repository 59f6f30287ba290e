using System;
using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using Vantro.Engine.Input;
using static SDL.SDL3;

namespace Vantro.Engine.Desktop;

/// <summary>Hands the window's events to the engine, and tells the window when the player is about to type.</summary>
internal sealed unsafe class EventPump
{
    /// <summary>While minimised the game runs on slowly.</summary>
    private const int HiddenFrameMilliseconds = 100;

    private const int PlainDpi = 96;

    private readonly DesktopWindow window;
    private readonly SoundDevice sound;
    private readonly WindowCursor cursor;
    private Rect? textArea;
    private bool hasPress;
    private bool hasLostPicture;
    private bool isOutOfSight;

    /// <summary>How far two fingers on the touchpad had moved apart until now.</summary>
    private float pinch = 1;

    public EventPump(DesktopWindow window, SoundDevice sound)
    {
        (this.window, this.sound, cursor) = (window, sound, new WindowCursor(window));
        Clipboard.Reader = static () => SDL_GetClipboardText() ?? "";
        Clipboard.Writer = static text => SDL_SetClipboardText(text);
        FileDialogs.Host = (question, answer) => DesktopFileDialogs.Show(window, question, answer);
        Keyboard.DisplayName = KeyMap.NameOf;
        Screen.RequestSize = Resize;
        UpdateScreen();
    }

    public bool IsHidden { get; private set; }

    /// <summary>Null where clicks on notifications come another way.</summary>
    public SystemNotices? Notices { get; set; }

    public void Read()
    {
        FollowTextInput();
        cursor.Follow();
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            Take(e);
        }

        if (isOutOfSight != window.IsOutOfSight)
        {
            isOutOfSight = !isOutOfSight;
            hasLostPicture = true;
            Hide(isOutOfSight);
        }
    }

    /// <summary>Passes the time of a frame that nobody sees.</summary>
    public void WaitForOne() => SDL_WaitEventTimeout(null, HiddenFrameMilliseconds);

    /// <summary>Reads for so long what comes in, or until the player presses something or lets it go.</summary>
    public bool WaitForPress(TimeSpan most)
    {
        var start = Stopwatch.GetTimestamp();
        Read();
        for (int left; !hasPress && (left = (int)(most - Stopwatch.GetElapsedTime(start)).TotalMilliseconds) > 0;)
        {
            SDL_WaitEventTimeout(null, left);
            Read();
        }

        return hasPress;
    }

    /// <summary>Whether there was a press since the last call.</summary>
    public bool TakePress()
    {
        var had = hasPress;
        hasPress = false;
        return had;
    }

    /// <summary>Whether the desktop has lost what the window showed, since the last call.</summary>
    public bool TakeLostPicture()
    {
        var had = hasLostPicture;
        hasLostPicture = false;
        return had;
    }

    /// <summary>Null for those that only some mice have.</summary>
    private static MouseButton? ButtonOf(byte button) => button switch
    {
        1 => MouseButton.Left,
        2 => MouseButton.Middle,
        3 => MouseButton.Right,
        4 => MouseButton.Back,
        5 => MouseButton.Forward,
        _ => null,
    };

    private static string TextOf(byte* text) => Marshal.PtrToStringUTF8((IntPtr)text) ?? "";

    private void Take(in SDL_Event e)
    {
        hasPress |= e.Type is SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP or SDL_EventType.SDL_EVENT_KEY_DOWN
            or SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_UP;
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                InputQueue.Push(InputEvent.MouseMove(ToPixels(e.motion.x, e.motion.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when ButtonOf(e.button.button) is { } button:
                InputQueue.Push(InputEvent.MouseMove(ToPixels(e.button.x, e.button.y)));
                InputQueue.Push(InputEvent.MouseDown(button));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when ButtonOf(e.button.button) is { } button:
                InputQueue.Push(InputEvent.MouseUp(button));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // A session that has just begun doesn't know yet where the mouse is.
                InputQueue.Push(InputEvent.MouseMove(ToPixels(e.wheel.mouse_x, e.wheel.mouse_y)));
                InputQueue.Push(InputEvent.Wheel(new Vector2(e.wheel.x, e.wheel.y)));
                break;
            case SDL_EventType.SDL_EVENT_PINCH_BEGIN:
                pinch = 1;
                float x, y;
                SDL_GetMouseState(&x, &y);
                InputQueue.Push(InputEvent.MouseMove(ToPixels(x, y)));
                break;
            case SDL_EventType.SDL_EVENT_PINCH_UPDATE when e.pinch.scale > 0:
                Pinch(e.pinch.scale);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                InputQueue.Push(InputEvent.TouchDown(FingerOf(e.tfinger), ShareToPixels(e.tfinger)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                InputQueue.Push(InputEvent.TouchMove(FingerOf(e.tfinger), ShareToPixels(e.tfinger)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                InputQueue.Push(InputEvent.TouchUp(FingerOf(e.tfinger)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                InputQueue.Push(InputEvent.TouchCancel(FingerOf(e.tfinger)));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when KeyMap.Find(e.key.scancode) is var key and not Key.None:
                InputQueue.Push(InputEvent.KeyDown(key));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when KeyMap.Find(e.key.scancode) is var key and not Key.None:
                InputQueue.Push(InputEvent.KeyUp(key));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                InputQueue.Push(InputEvent.Typed(TextOf(e.text.text)));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                InputQueue.Push(InputEvent.Composing(TextOf(e.edit.text), Math.Max(0, e.edit.start), Math.Max(0, e.edit.length)));
                break;
            default:
                TakeWindow(e);
                break;
        }
    }

    private void TakeWindow(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                Loop.Close();
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED:
                sound.Open();
                break;
            case SDL_EventType.SDL_EVENT_NOTIFICATION_ACTION_INVOKED:
                Notices?.Open((uint)e.notification.which);
                break;
            case SDL_EventType.SDL_EVENT_LOW_MEMORY:
                Loop.TellLowMemory();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                UpdateScreen();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                hasLostPicture = true;
                break;
            case SDL_EventType.SDL_EVENT_DISPLAY_REMOVED:
            // Not every desktop says that a screen is gone, but each that there is less room.
            case SDL_EventType.SDL_EVENT_DISPLAY_USABLE_BOUNDS_CHANGED:
                window.KeepOnScreen();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                Hide(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
            case SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                hasLostPicture = true;
                Hide(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                // Whoever has travelled meanwhile is in another time zone.
                TimeZoneInfo.ClearCachedData();
                Loop.Focus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                InputQueue.ReleaseAll();
                // The game may have no time for it later: somebody logs out, or switches the computer off.
                window.Remember();
                Loop.Focus(false);
                break;
        }
    }

    private void UpdateScreen()
    {
        var size = window.Size;
        Screen.SetSize((int)size.X, (int)size.Y);
        Screen.Dpi = PlainDpi * window.Scale;
    }

    private void Resize(int width, int height)
    {
        SDL_SetWindowSize(window.Handle, (int)(width / window.PixelDensity), (int)(height / window.PixelDensity));
        window.KeepOnScreen();
    }

    /// <summary>Linux counts from the beginning of the gesture, others from its last event. The map takes both for turns of the wheel.</summary>
    private void Pinch(float scale)
    {
        var change = OperatingSystem.IsLinux() ? scale / pinch : scale;
        pinch = scale;
        InputQueue.Push(InputEvent.Wheel(new Vector2(0, MathF.Log(change) / MathF.Log(Touches.WheelSpread))));
    }

    private void Hide(bool hidden)
    {
        if (IsHidden != hidden)
        {
            IsHidden = hidden;
            Loop.Pause(hidden);
        }
    }

    /// <summary>The window counts in its own units and from the upper left corner.</summary>
    private Vector2 ToPixels(float x, float y) => new(x * window.PixelDensity, Screen.Height - y * window.PixelDensity);

    private static Vector2 ShareToPixels(in SDL_TouchFingerEvent finger) => new(finger.x * Screen.Width, (1 - finger.y) * Screen.Height);

    /// <summary>The first numbers are the mouse's.</summary>
    private static int FingerOf(in SDL_TouchFingerEvent finger) => 10 + (int)((ulong)finger.fingerID % 1000);

    private void FollowTextInput()
    {
        if (textArea == TextInput.Area)
        {
            return;
        }

        textArea = TextInput.Area;
        if (textArea is not { } area)
        {
            SDL_StopTextInput(window.Handle);
            return;
        }

        var density = window.PixelDensity;
        var place = new SDL_Rect
        {
            x = (int)(area.Min.X / density), y = (int)((Screen.Height - area.Max.Y) / density),
            w = (int)Math.Max(1, area.Width / density), h = (int)Math.Max(1, area.Height / density),
        };
        SDL_SetTextInputArea(window.Handle, &place, 0);
        SDL_StartTextInput(window.Handle);
    }
}
