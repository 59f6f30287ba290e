namespace Vantro.OrvexServer.Models;

/// <summary>What a service that the player's alliance can switch on in its territories must be for an offer.</summary>
public abstract class TerritoryServiceRequirement(long requiredServiceId, int unmetBehaviour, TerritoryCaptureService? tcService) : ShopRequirement
{
    public enum BehaviourIfUnmet
    {
        Unavailable, Hidden
    }

    public BehaviourIfUnmet UnmetBehaviour { get; } = (BehaviourIfUnmet)unmetBehaviour;
    public TerritoryCaptureService? TCService => tcService;
    public long RequiredServiceId => requiredServiceId;
    public override string RequirementLocaleIdentifier => "";
    public override BundleState StateIfNotMet => UnmetBehaviour == BehaviourIfUnmet.Hidden ? BundleState.Hidden : BundleState.Locked;

    protected bool IsServiceActive => tcService?.IsServiceActive(requiredServiceId) == true;
}

public sealed class TerritoryServiceActiveRequirement(long requiredServiceId, int unmetBehaviour, TerritoryCaptureService? tcService)
    : TerritoryServiceRequirement(requiredServiceId, unmetBehaviour, tcService)
{
    public const string TerritoryServiceActiveRequirementType = "tc_service_active";

    public override string RequirementType => TerritoryServiceActiveRequirementType;

    protected override bool CheckIsMet() => IsServiceActive;
}

public sealed class TerritoryServiceInactiveRequirement(long requiredServiceId, int unmetBehaviour, TerritoryCaptureService? tcService)
    : TerritoryServiceRequirement(requiredServiceId, unmetBehaviour, tcService)
{
    public const string TerritoryServiceInactiveRequirementType = "tc_service_inactive";

    public override string RequirementType => TerritoryServiceInactiveRequirementType;

    protected override bool CheckIsMet() => !IsServiceActive;
}
