namespace Vantro.Orvex.Loyalty;

/// <summary>How loyal the player is, at a glance.</summary>
public class HudLoyaltyContext
{
    public HudLoyaltyContext() => UpdateContext();

    /// <summary>0 before the first tier.</summary>
    public int CurrentTier { get; private set; }

    /// <summary>The way to the next tier; full at the last.</summary>
    public ProgressData TierProgressData { get; } = new(0, 1);

    public void UpdateContext()
    {
        var loyalty = LoyaltyManager.Instance;
        if (!loyalty.TryGetNextLoyaltyTier(out _))
            TierProgressData.CurrentValue = 1;
        else if (loyalty.TryGetCurrentTierProgressTValue(out var progress))
            TierProgressData.CurrentValue = progress;
        CurrentTier = loyalty.GetCurrentTierNumber();
    }
}
