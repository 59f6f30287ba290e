namespace Vantro.Client.UI;

/// <summary>The part of the display that a screen takes.</summary>
public enum UIFrame
{
    Overlay, Main, Side
}
