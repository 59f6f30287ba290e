namespace Vantro.Client.UI;

/// <summary>A starbase that may move to another system: the player's own, or that of the alliance.</summary>
public class RelocationContext
{
    public ResourceCostData? ResourceCostData { get; set; }
    public LocaleTextContext? SystemNameContext { get; set; }
    public POI? POI { get; set; }

    /// <summary>Nothing but the price is in the way.</summary>
    public bool CanPerformRelocate { get; set; }

    /// <summary>The popup's own verdict.</summary>
    public bool CanRelocate { get; set; }

    /// <summary>The one that the map shows.</summary>
    public long SelectedSystemId { get; set; }

    /// <summary>The player's fleets don't hinder it.</summary>
    public bool InSystemRequirementMet { get; set; }
    public AllianceProfile? AllianceProfile { get; set; }
    public bool IsRelocatingAllianceStarbase { get; set; }
    public bool HasAllianceStarbase { get; set; }

    public bool HasEnoughResources => ResourceCostData is { } cost && PlayerResourcesManager.Instance.GetOwnedResourceAmount(cost.Cost.ID) >= cost.Cost.Amount;

    public bool AllianceHasEnoughResources =>
        ResourceCostData is { } cost && AllianceStarbaseManager.Instance.TryGetAllianceResourceData(cost.Cost.ID, out var owned) && owned.Amount >= cost.Cost.Amount;

    public bool HasAllianceRank => AllianceProfile?.LocalPlayer is { } rank
        && AllianceManager.Instance.AllianceSettings.HasPermissions(rank.RankId, AlliancePermission.RelocateAllianceStarbase);

    /// <param name="isLocalResource">Whether the player pays, not the alliance.</param>
    public void UpdateResourceCostData(bool isLocalResource, ResourceData relocationCost)
    {
        ResourceData? owned;
        if (isLocalResource)
            PlayerResourcesManager.Instance.TryGetOwnedResourceByID(relocationCost.ID, out owned);
        else
            AllianceStarbaseManager.Instance.TryGetAllianceResourceData(relocationCost.ID, out owned);
        ResourceCostData = new ResourceCostData(relocationCost, owned);
    }
}
