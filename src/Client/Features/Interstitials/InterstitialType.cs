namespace Vantro.Orvex.Interstitial;

/// <summary>How a message for the whole screen is laid out.</summary>
public enum InterstitialType
{
    None,
    DualButton,
    SingleButton
}
