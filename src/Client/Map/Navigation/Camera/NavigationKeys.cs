using System.ComponentModel.DataAnnotations;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Moves the map by the keyboard: W, A, S, D or the arrows to go, plus and minus to zoom. The arrows belong to the interface while
/// one of its controls is chosen, and so do all keys while somebody writes.
/// </summary>
public class NavigationKeys : Behaviour
{
    /// <summary>Shares of the camera's distance in a second.</summary>
    [Stored, Range(0.1, 4), TweakRange("Map")] float _panSpeed = 0.9f;
    [Stored, Range(0.1, 6), TweakRange("Map")] float _zoomSpeed = 1.6f;

    NavigationPan MapPan => Beside(ref field);
    NavigationZoom MapZoom => Below(ref field);

    protected override void OnUpdate()
    {
        if (TextInput.IsActive || Keyboard.Alt || Keyboard.Ctrl)
            return;

        var hasArrows = EventSystem.Current == null || EventSystem.Current.Selected == null;
        var way = new Vector2(
            Value(Key.D, Key.RightArrow, hasArrows) - Value(Key.A, Key.LeftArrow, hasArrows),
            Value(Key.W, Key.UpArrow, hasArrows) - Value(Key.S, Key.DownArrow, hasArrows));
        if (way != Vector2.Zero)
            MapPan.Push(-Vector2.Normalize(way) * (_panSpeed * MapZoom.Distance * Clock.UnscaledDelta));

        var closer = Value(Key.Equals, Key.NumpadPlus, true) - Value(Key.Minus, Key.NumpadMinus, true);
        if (closer != 0)
            MapZoom.Glide(closer * _zoomSpeed * Clock.UnscaledDelta, Screen.Size / 2);
    }

    static float Value(Key key, Key other, bool hasOther) => Keyboard.IsDown(key) || hasOther && Keyboard.IsDown(other) ? 1 : 0;
}
