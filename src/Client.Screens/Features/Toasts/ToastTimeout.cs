namespace Vantro.Orvex.HUD;

/// <summary>How long news stay.</summary>
public enum ToastTimeout
{
    Default, Long,

    /// <summary>They stay until the player has dealt with them.</summary>
    None
}
