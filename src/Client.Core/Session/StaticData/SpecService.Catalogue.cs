/*
 * Looks up single specs and lists in the static data container, which may lack any of its tables.
 * Lists are scanned and give the first match, while keyed tables go through Find. A miss comes
 * back as null, and only some lookups log it. Specs that carry rewards have these resolved through
 * the inventory service. The two lists of module ids are built once from the starbase specs and
 * then kept.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>The rest of what can be looked up by its id or kind.</summary>
public partial class SpecService
{
    /// <summary>The modules of alliances have higher ids.</summary>
    const long LastPlayerModule = 999;

    /// <summary>
    /// Null until first asked for. After that each caller gets the same list, so it must not be
    /// changed by them. It holds the ids known at that first call, and newer static data shows up
    /// only once the field is null again.
    /// </summary>
    List<int>? _cachedModuleIds;
    List<int>? _cachedAllianceModuleIds;

    /// <summary>
    /// Only a missing table is logged by First; an unknown id gives null in silence.
    /// </summary>
    public ConsumableSpec? GetConsumableSpec(long id) => First(_dataContainer.ConsumableSpecs, spec => spec.Id == id, "consumable", id);

    public SlotSpec? GetSlotSpec(long id) => First(_dataContainer.SlotSpecs, spec => spec.Id == id, "slot", id);

    public SlotSpec? GetSlotSpecOfType(SlotType slotType)
    {
        // Several slots may share a type, and the first in the table wins. A missing table leads
        // to two messages, one from First and one from here.
        var found = First(_dataContainer.SlotSpecs, spec => spec.SlotType == slotType, "slot", slotType);
        if (found == null)
            Debug.LogErrorFormat("{0}::GetSlotSpec() - Cannot find SlotSpec for type {1}", GetType().FullName, slotType);
        return found;
    }

    /// <summary>
    /// A worker slot without parameters compares null with a number, which is false, so it is
    /// passed over.
    /// </summary>
    public SlotSpec? GetWorkerSlotSpecOfJobType(JobType jobType) => First(_dataContainer.SlotSpecs,
        spec => spec.SlotType == SlotType.Worker && spec.WorkerSlotSpecParams?.JobType == (int)jobType, "worker slot", jobType);

    public WorkerSpec? GetWorker(long id) => First(_dataContainer.WorkerSpec, spec => spec.Id == id, "worker", id);

    /// <summary>
    /// The index is a place in the table and not an id. Without a table the Count is null, the
    /// comparison is false and the result is null.
    /// </summary>
    public ResearchTreeSpec? GetResearchTreeSpecFromIndex(int index) =>
        index >= 0 && index < _dataContainer.ResearchTreeSpecs?.Count ? _dataContainer.ResearchTreeSpecs[index] : null;

    /// <summary>Lists the trees that the player's level opens.</summary>
    public IList<ResearchTreeSpec> GetResearchTreeSpecsOfType(ResearchTreeType type)
    {
        // Without a service or a profile the level counts as 0, which leaves the trees whose
        // ViewLevel is 0 or less.
        var level = Services.GetService<UserProfileService>()?.GetLocalUserProfile()?.Level ?? 0;
        return (_dataContainer.ResearchTreeSpecs ?? []).Where(tree => tree.Type == (int)type && tree.ViewLevel <= level).ToList();
    }

    public bool TryGetResearchProjectSpec(long id, [NotNullWhen(true)] out ResearchProjectSpec? researchProjectSpec) =>
        (researchProjectSpec = Find(_dataContainer.ResearchProjectSpecs, id)) != null;

    public StarbaseSpec? GetStarbaseSpec(long id) => Find(_dataContainer.StarbaseSpecs, id);

    /// <summary>
    /// Id 999 still belongs here, and 1000 is the first that goes to the alliance list.
    /// </summary>
    public List<int> GetModuleIds() => _cachedModuleIds ??= ModuleIds(id => id <= LastPlayerModule);

    public List<int> GetAllianceModuleIds() => _cachedAllianceModuleIds ??= ModuleIds(id => id > LastPlayerModule);

    public IList<PlanetSlotsConfig.Types.Slot>? GetPlanetSlots(int templateId) => Find(_dataContainer.PlanetSlotsConfig, templateId)?.Slots;

    public PlayerXpSpec? GetUserXpSpec(int level) => Find(_dataContainer.PlayerXpSpecs, level);

    public ObjectiveDefinition? GetObjectiveDefinitionSpec(int id)
    {
        var found = Find(_dataContainer.ObjectiveDefinitionSpecs, id);
        if (found == null)
            Debug.LogErrorFormat(LogGroup, "GetObjectiveDefinitionSpec – Cannot find objective spec for ID {0}!", id);
        return found;
    }

    public ActionSpec? GetActionSpec(long actionSpecId) => _dataContainer.ActionSpecs?.FirstOrDefault(spec => spec.Id == actionSpecId);

    public ChallengeLadderSpec? GetChallengeLadderSpec(long id) => Find(_dataContainer.ChallengeLaddersSpecs, id);

    public BundleRewardsSpec? GetBundleRewardsSpec(long id)
    {
        // The rewards are resolved at each lookup, before the spec is handed out. An unknown id
        // passes null on, which ResolveRewards takes as nothing to do.
        var spec = Find(_dataContainer.BundleRewardsSpecs, id);
        ResolveRewards(spec?.Rewards);
        return spec;
    }

    public void ResolveReferences(StarbaseSpec moduleConfig)
    {
        foreach (var level in moduleConfig.Levels)
            ResolveRewards(level.Rewards);
    }

    public LoyaltyConfig? GetLoyaltyConfig() => FindLoyalty(nameof(GetLoyaltyConfig))?.LoyaltyConfig;

    /// <summary>
    /// LoyaltySpecs needs no null check here because FindLoyalty returns only records that have it.
    /// LoyaltyConfig isn't tested there and may still be null.
    /// </summary>
    public IList<LoyaltyTier>? GetLoyaltyTiers() => FindLoyalty(nameof(GetLoyaltyTiers))?.LoyaltySpecs.LoyaltyTiers;

    /// <summary>
    /// An empty table counts as present; only a missing one gives false.
    /// </summary>
    public bool HasActivatedAbilitiesSpecs() => _dataContainer.ActivatedAbilitySpecs != null;

    public IList<ActivatedAbilitySpec>? GetActivatedAbilitySpecs() => _dataContainer.ActivatedAbilitySpecs;

    /// <summary>
    /// Null means that there is no table, and an empty list that no ability has this type.
    /// </summary>
    public IList<ActivatedAbilitySpec>? GetActivatedAbilitySpecsOfType(ActivatedAbilityType abilityType) =>
        _dataContainer.ActivatedAbilitySpecs?.Where(spec => spec.AbilityType == abilityType).ToList();

    public ActivatedAbilitySpec? GetFirstActivatedAbilitySpecOfType(ActivatedAbilityType abilityType) =>
        _dataContainer.ActivatedAbilitySpecs?.FirstOrDefault(spec => spec.AbilityType == abilityType);

    public ActivatedAbilitySpec? GetActivatedAbilitySpec(long abilityId) =>
        _dataContainer.ActivatedAbilitySpecs?.FirstOrDefault(spec => spec.Id == abilityId);

    public ActivatedShipAbilityConfig? GetActivatedShipAbilityConfig(ActivatedAbilityType activatedAbilityType) =>
        _dataContainer.ActivatedShipAbilityConfigs?.FirstOrDefault(config => config.AbilityType == (int)activatedAbilityType);

    /// <summary>One part is of no use without the other.</summary>
    StaticSyncLoyaltyResponse? FindLoyalty(string asker)
    {
        // The pattern fails both for a missing record and for one without LoyaltySpecs, so the two
        // cases share one message.
        if (_dataContainer.LoyaltyDataSpecs is { LoyaltySpecs: not null } found)
            return found;

        Debug.LogErrorFormat("{0}::{1}() - Invalid loyalty data in static sync response", GetType().FullName, asker);
        return null;
    }

    void ResolveRewards(IEnumerable<InventoryItem>? rewards)
    {
        // Without an inventory service the items simply stay unresolved.
        foreach (var item in rewards ?? [])
            Services.GetService<InventoryService>()?.ResolveReference(item, null);
    }

    /// <summary>
    /// The table has long keys and the callers want int, so the ids have to fit an int. A missing
    /// table gives an empty list.
    /// </summary>
    List<int> ModuleIds(Func<long, bool> isWanted) =>
        (_dataContainer.StarbaseSpecs?.Keys ?? []).Where(isWanted).Select(id => (int)id).ToList();

    /// <summary>
    /// The kind and id serve only the message; the match itself rests on isWanted.
    /// </summary>
    static T? First<T>(IList<T>? specs, Func<T, bool> isWanted, string kind, object id) where T : class
    {
        if (specs == null)
            Debug.LogErrorFormat("Cannot return {0} {1} as the specs are null!", id, kind);
        return specs?.FirstOrDefault(isWanted);
    }
}
