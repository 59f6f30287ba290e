using System.Collections.Generic;
using SDL;
using Vantro.Engine.Input;
using static SDL.SDL_Scancode;

namespace Vantro.Engine.Desktop;

/// <summary>The system's key places and ours.</summary>
internal static class KeyMap
{
    private static readonly Dictionary<SDL_Scancode, Key> Keys = Make();
    private static readonly Dictionary<Key, SDL_Scancode> Places = Invert();

    public static Key Find(SDL_Scancode place) => Keys.GetValueOrDefault(place);

    /// <summary>What the player's layout prints on a key.</summary>
    public static string NameOf(Key key)
    {
        if (!Places.TryGetValue(key, out var place))
        {
            return key.ToString();
        }

        var name = SDL3.SDL_GetKeyName(SDL3.SDL_GetKeyFromScancode(place, SDL_Keymod.SDL_KMOD_NONE, false));
        // SDL has capitals for plain letters only.
        return string.IsNullOrEmpty(name) ? key.ToString() : name.Length == 1 ? name.ToUpperInvariant() : name;
    }

    private static Dictionary<SDL_Scancode, Key> Make()
    {
        var keys = new Dictionary<SDL_Scancode, Key>
        {
            [SDL_SCANCODE_0] = Key.Digit0,
            [SDL_SCANCODE_SPACE] = Key.Space, [SDL_SCANCODE_RETURN] = Key.Enter, [SDL_SCANCODE_TAB] = Key.Tab,
            [SDL_SCANCODE_BACKSPACE] = Key.Backspace, [SDL_SCANCODE_ESCAPE] = Key.Escape,
            [SDL_SCANCODE_LEFT] = Key.LeftArrow, [SDL_SCANCODE_RIGHT] = Key.RightArrow,
            [SDL_SCANCODE_UP] = Key.UpArrow, [SDL_SCANCODE_DOWN] = Key.DownArrow,
            [SDL_SCANCODE_HOME] = Key.Home, [SDL_SCANCODE_END] = Key.End, [SDL_SCANCODE_PAGEUP] = Key.PageUp,
            [SDL_SCANCODE_PAGEDOWN] = Key.PageDown, [SDL_SCANCODE_INSERT] = Key.Insert, [SDL_SCANCODE_DELETE] = Key.Delete,
            [SDL_SCANCODE_LSHIFT] = Key.LeftShift, [SDL_SCANCODE_RSHIFT] = Key.RightShift,
            [SDL_SCANCODE_LCTRL] = Key.LeftCtrl, [SDL_SCANCODE_RCTRL] = Key.RightCtrl,
            [SDL_SCANCODE_LALT] = Key.LeftAlt, [SDL_SCANCODE_RALT] = Key.RightAlt,
            [SDL_SCANCODE_LGUI] = Key.LeftMeta, [SDL_SCANCODE_RGUI] = Key.RightMeta,
            [SDL_SCANCODE_GRAVE] = Key.Backquote, [SDL_SCANCODE_MINUS] = Key.Minus, [SDL_SCANCODE_EQUALS] = Key.Equals,
            [SDL_SCANCODE_LEFTBRACKET] = Key.LeftBracket, [SDL_SCANCODE_RIGHTBRACKET] = Key.RightBracket,
            [SDL_SCANCODE_BACKSLASH] = Key.Backslash, [SDL_SCANCODE_SEMICOLON] = Key.Semicolon,
            [SDL_SCANCODE_APOSTROPHE] = Key.Quote, [SDL_SCANCODE_COMMA] = Key.Comma, [SDL_SCANCODE_PERIOD] = Key.Period,
            [SDL_SCANCODE_SLASH] = Key.Slash, [SDL_SCANCODE_CAPSLOCK] = Key.CapsLock, [SDL_SCANCODE_PRINTSCREEN] = Key.PrintScreen,
            [SDL_SCANCODE_SCROLLLOCK] = Key.ScrollLock, [SDL_SCANCODE_PAUSE] = Key.Pause, [SDL_SCANCODE_APPLICATION] = Key.ContextMenu,
            [SDL_SCANCODE_KP_0] = Key.Numpad0, [SDL_SCANCODE_KP_ENTER] = Key.NumpadEnter, [SDL_SCANCODE_KP_PLUS] = Key.NumpadPlus,
            [SDL_SCANCODE_KP_MINUS] = Key.NumpadMinus, [SDL_SCANCODE_KP_MULTIPLY] = Key.NumpadMultiply,
            [SDL_SCANCODE_KP_DIVIDE] = Key.NumpadDivide, [SDL_SCANCODE_KP_PERIOD] = Key.NumpadPeriod,
            [SDL_SCANCODE_NUMLOCKCLEAR] = Key.NumLock,
        };
        AddRow(SDL_SCANCODE_A, Key.A, 26);
        AddRow(SDL_SCANCODE_1, Key.Digit1, 9);
        AddRow(SDL_SCANCODE_F1, Key.F1, 12);
        AddRow(SDL_SCANCODE_KP_1, Key.Numpad1, 9);
        return keys;

        void AddRow(SDL_Scancode place, Key key, int count)
        {
            for (var i = 0; i < count; i++)
            {
                keys.Add(place + i, key + i);
            }
        }
    }

    private static Dictionary<Key, SDL_Scancode> Invert()
    {
        var places = new Dictionary<Key, SDL_Scancode>();
        foreach (var (place, key) in Keys)
        {
            places.Add(key, place);
        }

        return places;
    }
}
