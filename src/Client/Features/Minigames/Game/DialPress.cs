using System;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>Tells at once when the dial is pressed. Until a hand lets go again, the needle has long left its mark.</summary>
public class DialPress : Behaviour, IPointerDownHandler
{
    public event Action? Pressed;

    public void OnPointerDown(PointerEvent e)
    {
        if (e.Button == MouseButton.Left)
            Pressed?.Raise();
    }
}
