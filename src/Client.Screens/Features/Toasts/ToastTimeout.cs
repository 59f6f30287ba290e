namespace Vantro.Orvex.HUD;

/// <summary>How long news stay.</summary>
public enum ToastTimeout
{
    Default, Long,

    /// <summary>The toast stays until the player presses it, throws it away or opens something else. It makes way for other news for their time.</summary>
    None
}
