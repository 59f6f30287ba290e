namespace Vantro.Orvex.HUD;

/// <summary>How much of an element's panel is seen. <see cref="Open"/> and <see cref="Expanded"/> are also the ways in which it comes.</summary>
public enum PanelState
{
    /// <summary>Only in requests: stays as it is.</summary>
    Ignore = -999,
    Collapsed = -1,
    Open = 0,
    Expanded = 1
}
