namespace Vantro.OrvexPlatform.Content;

/// <summary>An offer, as lists of offers see it.</summary>
public interface IBundle
{
    long BundleId { get; }

    /// <summary>How often it can still be had; -1 for as often as one likes.</summary>
    long Amount { get; set; }

    CurrencyType CurrencyType { get; }
    BundleType BundleType { get; }

    /// <summary>Counts down to its end. Null for an offer that stays.</summary>
    ITimerData? ExpiryTimerData { get; }

    /// <summary>Counts down to its beginning, or until it can be had again. Null when there is nothing to wait for.</summary>
    ITimerData? CooldownTimerData { get; }

    BundleState CurrentState { get; }
    uint Priority { get; }
}
