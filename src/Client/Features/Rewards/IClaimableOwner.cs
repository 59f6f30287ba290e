namespace Vantro.Orvex.SharedFeatures;

/// <summary>A feature that hands out rewards.</summary>
public interface IClaimableOwner
{
    /// <summary>Asks the server for them.</summary>
    void TriggerClaim();
}
