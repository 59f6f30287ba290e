namespace Vantro.Orvex.Promotions;

/// <summary>How an offer stands that the HUD points at.</summary>
public enum PromotionState
{
    Unknown = -1, Hidden, Ready, Countdown, Collect, Expired
}
