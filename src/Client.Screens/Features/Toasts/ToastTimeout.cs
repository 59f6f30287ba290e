namespace Vantro.Orvex.HUD;

/// <summary>How long news stay.</summary>
public enum ToastTimeout
{
    Default, Long,

    /// <summary>The toast stays until the player has dealt with it.</summary>
    None
}
