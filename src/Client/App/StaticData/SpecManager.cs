/*
 * Gives screens one place to ask for static game data and keeps none of it itself. Each lookup
 * goes through Specs, which takes the service from a cached holder, and passes arguments and
 * result along unchanged. What a missing entry yields is therefore the service's decision, and the
 * nullable results must be checked by the caller. Some methods have another name in the service,
 * so look at the call before searching for or renaming one.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Navigation.Managers;

/// <summary>Static data for screens and features: the spec service, without looking for it.</summary>
public class SpecManager : MonoSingleton<SpecManager>
{
    CachedService<SpecService> _specServiceCached;

    /// <summary>
    /// The holder is asked at each call and not when the manager is created, so this class needs no
    /// service before the first request.
    /// </summary>
    SpecService Specs => _specServiceCached.Required;

    public ResourceSpec? GetResourceSpec(long id) => Specs.GetResourceSpec(id);
    public OfficerSpec? GetOfficerSpec(long officerId) => Specs.GetOfficerSpec(officerId);
    /// <summary>
    /// This and GetBlueprintSpecByOutputId are virtual: a subclass may answer them without the
    /// service.
    /// </summary>
    public virtual HullSpec? GetHull(long hullId) => Specs.GetHull(hullId);
    /// <summary>
    /// The spec is known to be non-null only after true; after false the compiler treats it as
    /// possibly null.
    /// </summary>
    public bool TryGetFactionsBehaviourSpec(int factionInfluence, [NotNullWhen(true)] out FactionBehaviourSpec? spec) => Specs.TryGetFactionsBehaviourSpec(factionInfluence, out spec);
    public BattleConfig? GetBattleConfig() => Specs.GetBattleConfig();
    public long GetArtId(long hullId) => Specs.GetArtId(hullId);
    public BlueprintSpec? GetBlueprintSpec(long id) => Specs.GetBlueprintSpec(id);
    /// <summary>
    /// The key is the outputId, not the id that GetBlueprintSpec takes. Both are long, so the
    /// compiler cannot catch a mix-up.
    /// </summary>
    public virtual BlueprintSpec? GetBlueprintSpecByOutputId(long outputId) => Specs.GetBlueprintSpecByOutputId(outputId);
    public IPVPBandingData<IPVPBand> GetPvPBandingData() => Specs.GetPVPBandingData();
    public BuffSpec? GetBuffSpec(long buffSpecId, bool ignoreWarning) => Specs.GetBuffSpec(buffSpecId, ignoreWarning);
    public FleetConfig? GetFleetConfig() => Specs.GetFleetConfig();
    public IList<PlanetSlotsConfig.Types.Slot>? GetPlanetSlots(int templateId) => Specs.GetPlanetSlots(templateId);
    public IList<ResearchTreeSpec>? GetResearchTreeSpecs() => Specs.GetResearchTreeSpecs();
    /// <summary>
    /// This list is declared non-null, unlike that of GetResearchTreeSpecs, which needs a null
    /// check.
    /// </summary>
    public IList<ResearchTreeSpec> GetResearchTreeSpecsOfType(ResearchTreeType type) => Specs.GetResearchTreeSpecsOfType(type);
    public IDictionary<long, BuffSpec>? GetShipBonusSpecs() => Specs.GetShipBonusSpecs();
    /// <summary>
    /// Returns whether a spec was found, not the spec, which arrives through the out parameter.
    /// </summary>
    public bool GetShipBonusSpecByHull(long hullId, [NotNullWhen(true)] out BuffSpec? spec) => Specs.GetShipBonusSpecByHull(hullId, out spec);
    public ComponentSpec? SearchForSpec(long specId) => Specs.SearchForSpec(specId);
    public PlayerXpSpec? GetUserXpSpec(int level) => Specs.GetUserXpSpec(level);
    public ServerTransferConfig? GetServerTransferConfig() => Specs.GetServerTransferConfig();
    /// <summary>
    /// Plural here but singular in the service, so a search for one name misses the other.
    /// </summary>
    public ArmadasConfig? GetArmadasConfig() => Specs.GetArmadaConfig();
    public bool GetArmadaPveSpec(long marauderGroupId, [NotNullWhen(true)] out ArmadaPveSpec? pveSpec) => Specs.GetArmadaPveSpec(marauderGroupId, out pveSpec);
    public IList<WorkerSpec>? GetWorkers() => Specs.GetWorkers();
    public IList<Cosmetic>? GetCosmetics() => Specs.GetCosmetics();
    public Cosmetic? GetCosmetic(long itemRefId) => Specs.GetCosmetic(itemRefId);
    /// <summary>
    /// The array itself is declared non-null but its elements may be null, so check each before
    /// use. The overload without ids is the reverse: there the whole list may be null.
    /// </summary>
    public Cosmetic?[] GetCosmetics(long[] itemIds) => Specs.GetCosmetics(itemIds);
    public Cosmetic? GetCosmeticByArtId(long artId, CosmeticType type) => Specs.GetCosmeticByArtId(artId, type);
    public Cosmetic? GetDefaultCosmetic(CosmeticType type) => Specs.GetDefaultCosmetic(type);
    public Ceasefire? GetActiveCeaseFire() => Specs.GetActiveCeaseFire();
    public ResourceCostData? GetAwayAssignmentRefreshmentCost() => Specs.GetAwayAssignmentRefreshmentCost();
    public List<long>? GetAwayAssignmentRefreshTimes() => Specs.GetAwayAssignmentRefreshTimes();
    public ConsumableSpec? GetConsumableSpec(long consumableSpecId) => Specs.GetConsumableSpec(consumableSpecId);
    public IEnumerable<ConsumableSpec>? GetConsumableSpecs() => Specs.GetConsumableSpecs();
    public SlotSpec? GetSlotSpec(long slotSpecId) => Specs.GetSlotSpec(slotSpecId);
    public SlotSpec? GetSlotSpecOfType(SlotType slotType) => Specs.GetSlotSpecOfType(slotType);
    public SlotSpec? GetWorkerSlotSpecOfJobType(JobType jobType) => Specs.GetWorkerSlotSpecOfJobType(jobType);
    public TraitsSpec? GetTrait(long traitID) => Specs.GetTrait(traitID);
    public IList<OfficerToTraitSpec>? GetOfficersTraitsSpecs() => Specs.GetOfficersTraitsSpecs();
    public OfficerToTraitSpec? GetOfficerTrait(long officerID) => Specs.GetOfficerTrait(officerID);
    /// <summary>
    /// As with the cosmetics by id, single elements may be null.
    /// </summary>
    public OfficerToTraitSpec?[] GetOfficersTraits(IList<long> officersID) => Specs.GetOfficersTraits(officersID);
    public LoyaltyConfig? GetLoyaltyConfig() => Specs.GetLoyaltyConfig();
    public IList<LoyaltyTier>? GetLoyaltyTiers() => Specs.GetLoyaltyTiers();
    public PeaceShieldRulesConfig? GetPeaceShieldRulesConfig() => Specs.GetPeaceShieldConfigs();
    public ChallengeLadderSpec? GetChallengeLadderSpec(long id) => Specs.GetChallengeLadderSpec(id);
    public BundleRewardsSpec? GetBundleRewardsSpec(long id) => Specs.GetBundleRewardsSpec(id);
    /// <summary>
    /// Takes whole objects instead of ids, and a double has no null with which to mark a missing
    /// result.
    /// </summary>
    public double GetHazardTypeMitigation(FleetPlayerData fleet, HazardSpec hazard) => Specs.GetHazardTypeMitigation(fleet, hazard);
    /// <summary>
    /// The service has this lookup under a name ending in ById.
    /// </summary>
    public ForbiddenTechSpec? GetForbiddenTechSpec(long forbiddenTechId) => Specs.GetForbiddenTechSpecById(forbiddenTechId);
}
