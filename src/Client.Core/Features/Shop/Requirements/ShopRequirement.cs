namespace Vantro.OrvexServer.Models;

/// <summary>Something that must be so before an offer can be had. It is looked up anew each time.</summary>
public abstract class ShopRequirement : IRequirementData
{
    public bool IsMet => CheckIsMet();

    /// <summary>The shop chooses by this how to explain it.</summary>
    public abstract string RequirementType { get; }

    /// <summary>Empty when the general words will do.</summary>
    public abstract string RequirementLocaleIdentifier { get; }

    /// <summary>What the offer is until then.</summary>
    public abstract BundleState StateIfNotMet { get; }

    protected abstract bool CheckIsMet();
}
