namespace Vantro.OrvexServer.Models;

/// <summary>
/// A condition that static data sets. Once it is bound to the thing that it names, it follows that thing. A copy has to be bound
/// again.
/// </summary>
public partial class Requirement : ActionRequirement
{
    const long LastModuleOfPlayer = 999;
    const long NoName = -1;

    OfficerService? _officerService;

    public ModuleData? TargetModuleData { get; private set; }
    public FactionsData? TargetFactionsData { get; private set; }
    public ResourceData? TargetFactionsResourceData { get; private set; }
    public ResearchProject? TargetResearchProject { get; private set; }
    public AllianceProfile? TargetAllianceProfile { get; private set; }
    public Officer? TargetOfficer { get; private set; }
    public Ship? TargetShip { get; private set; }

    public override ActionStatus StateIfNotMet => ActionStatus.Disabled_Requirement;

    /// <summary>The name of what it is about; -1 when it needs none, or isn't bound.</summary>
    public long LocaId => Type switch
    {
        RequirementType.ModuleLevel => TargetModuleData?.ModuleID,
        RequirementType.ResearchLevel => TargetResearchProject?.IdRefs?.LocaId,
        RequirementType.FactionRank => TargetFactionsResourceData?.Spec.IdRefs?.LocaId,
        RequirementType.OfficerRank or RequirementType.OfficerLevel => TargetOfficer?.Spec?.IdRefs?.LocaId,
        RequirementType.ShipTier => TargetShip?.Hull?.IdRefs?.LocaId,
        _ => null
    } ?? NoName;

    /// <summary>Only the services that the type needs have to be there.</summary>
    /// <returns>False when a module or a research project isn't known. Of the others it is seen when it is checked.</returns>
    public bool ResolveReference(ResourcesService resourcesService, ResearchService researchService, StarbaseService starbaseService,
        AllianceStarbaseService allianceStarbaseService, FactionsService factionsService, AllianceServerService allianceService,
        OfficerService officerService, DrevanerService commanderService, FleetService fleetService)
    {
        switch (Type)
        {
            case RequirementType.ModuleLevel when TargetId > LastModuleOfPlayer:
                TargetModuleData = allianceStarbaseService.GetModuleData((int)TargetId);
                return true;
            case RequirementType.ModuleLevel:
                TargetModuleData = starbaseService.GetModuleData((int)TargetId);
                return TargetModuleData != null;
            case RequirementType.ResearchLevel:
                TargetResearchProject = researchService.GetOrCreateResearchTreeProject(TargetId);
                return TargetResearchProject != null;
            case RequirementType.FactionRank:
                resourcesService.TryGetResourceByID(TargetId, out var points);
                factionsService.TryGetFactionsDataForFactionPoints(points, out var faction);
                (TargetFactionsResourceData, TargetFactionsData) = (points, faction);
                return true;
            case RequirementType.AllianceLevel:
                allianceService.TryGetLocalAllianceProfile(out var alliance);
                TargetAllianceProfile = alliance;
                return true;
            case RequirementType.OfficerRank or RequirementType.OfficerLevel:
                TargetOfficer = FindOfficer(commanderService, officerService);
                return true;
            case RequirementType.TotalOfficerLevel:
                _officerService = officerService;
                return true;
            case RequirementType.ShipTier:
                SetPlayerTargetShip(fleetService);
                TargetShip ??= fleetService.CreateSyntheticShipByHullId(TargetId, true);
                return true;
            default:
                return true;
        }
    }

    /// <summary>Takes the player's best ship of the hull, and of equals one that flies in a fleet. A ship that is gone doesn't count.</summary>
    public void SetPlayerTargetShip(FleetService fleetService)
    {
        Ship? best = null;
        foreach (var ship in fleetService.GetPlayerShipsByHullId(TargetId) ?? [])
        {
            if (best == null || ship.Tier > best.Tier || ship.Tier == best.Tier && best.Fleet == null && ship.Fleet != null)
                best = ship;
        }

        TargetShip = best ?? (TargetShip is { IsSynthetic: true } ? TargetShip : null);
    }

    protected override bool CheckIsMet() => Type switch
    {
        RequirementType.None => true,
        RequirementType.ModuleLevel => TargetModuleData?.CurrentLevel >= Level,
        RequirementType.ResearchLevel => TargetResearchProject?.CurrentLevel >= Level,
        RequirementType.FactionRank => TargetFactionsResourceData?.Amount >= Level,
        RequirementType.AllianceLevel => TargetAllianceProfile?.Level >= Level,
        RequirementType.OfficerRank => TargetOfficer?.RankIndexExpanded >= Level,
        RequirementType.OfficerLevel => TargetOfficer?.Level >= Level,
        RequirementType.TotalOfficerLevel => _officerService?.CurrentTotalOfficerLevel >= Level,
        RequirementType.ShipTier => TargetShip is { IsSynthetic: false } && TargetShip.Tier >= Level,
        _ => false
    };

    // An elite commander comes before an officer of the same id.
    Officer? FindOfficer(DrevanerService commanderService, OfficerService officerService)
    {
        var officer = TargetOfficer;
        commanderService.PopulateOfficerByRef(TargetId, ref officer);
        if (officer == null)
            officerService.PopulateOfficerByRef(TargetId, ref officer);
        return officer;
    }
}
