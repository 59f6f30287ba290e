namespace Vantro.Orvex.Loyalty;

/// <summary>Whether the gift of the day can be had.</summary>
public enum DailyBundleState
{
    ReadyToCollect, CooldownTimerActive, NotAvailable
}
