using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>The elite commanders, who grow by the skills that the player researches for them.</summary>
public class DrevanerService(ServerContext ctx) : BaseOfficerService(ctx)
{
    public const int MIN_NUM_COMMANDER_SKILL_TREES = 3;
    public const int MAX_NUM_COMMANDER_SKILL_TREES = 3;

    const int LogGroup = (int)OrvexLogGroups.Officers;

    [DataContract]
    struct SlotCommanderRequest
    {
        [DataMember(Name = "officer_id")] public long CommanderId;
        [DataMember(Name = "slot_id")] public long SlotId;
    }

    ResearchService ResearchService => field ??= Services.GetRequiredService<ResearchService>();

    public Officer? GetFirstCommander() => InventoryService.GetInventory(InventoryId.Commanders)?.Items.FirstOrDefault()?.Officer;

    /// <summary>Leaves out those that aren't known.</summary>
    public List<ResourceData> GetResourceData(List<long> resourceIds) => resourceIds.Select(Find).OfType<ResourceData>().ToList();

    public List<long> GetCommanderStandardLevelUpAndRankUpResourceIds() => GetFirstCommander()?.Spec is not { } spec ? []
        : spec.Ranks.Count > 1 && spec.Ranks[1].Costs.Count > 0 ? [spec.IntelType, spec.Ranks[1].Costs[0].ResourceId]
        : [spec.IntelType];

    public override List<ResourceData> GetDefaultCurrencies()
    {
        if (_defaultCurrencies.Count == 0)
            _defaultCurrencies.AddRange(GetResourceData(GetCommanderStandardLevelUpAndRankUpResourceIds()));
        return _defaultCurrencies;
    }

    public List<ResearchTreeSpec> GetCommanderSkillTrees(Officer? commander)
    {
        if (commander?.Spec.OfficerType != OfficerType.Commander)
        {
            Debug.LogErrorFormat(LogGroup, commander == null
                ? "DrevanerService: Officer/Commander cannot be null. Returning an empty list."
                : "DrevanerService: Commander is not of Type Commander. Returning an empty list.");
            return [];
        }

        return SpecService.GetResearchTreeSpecsOfType(ResearchTreeType.Drevaners).Where(tree => tree.EntityId == commander.Id).ToList();
    }

    public List<long> GetCommanderSkillIds(Officer commander) => GetCommanderSkillTrees(commander).SelectMany(static tree => tree.Projects).Where(static id => id != -1).ToList();

    /// <summary>What all skills of a commander together cost, each resource once.</summary>
    public List<long> GetCommanderGenericSkillResourceIds(Officer commander) => GetSkills(commander)
        .SelectMany(static skill => skill.Levels).SelectMany(static level => level.Costs).Select(static cost => cost.ResourceId).Distinct().ToList();

    public List<long> GetCommanderSkillResourceIds(Officer commander) => GetCommanderGenericSkillResourceIds(commander).Union([commander.Spec.ProgressRewardType]).ToList();

    public CommanderSkillSpec? GetCommanderSkillSpecFromResearchId(long researchId)
    {
        if (SpecService.TryGetCommanderSkillSpec(researchId, out var spec))
            return spec;

        Debug.LogErrorFormat(LogGroup, "Could not find CommanderSkillSpec for research ID: {0}", researchId);
        return null;
    }

    public override Officer? GetOfficerById(long officerId) => InventoryService.GetCommanderById(officerId);

    public override void PopulateOfficerInternal(long officerId, ref Officer? officer, bool refresh, bool isSynthetic)
    {
        base.PopulateOfficerInternal(officerId, ref officer, refresh, false);
        if (officer != null)
            officer.OfficerCoreStatSpec = SpecService.GetOfficerCoreStatSpecs();
    }

    public override void RefreshOfficer(Officer officer, int dirtyFlags)
    {
        base.RefreshOfficer(officer, dirtyFlags);
        GiveAbilities(officer);
    }

    /// <summary>Adds up what the skills of a commander add to the player's power.</summary>
    public void UpdateOfficerSkillStrength(Officer officer)
    {
        if (officer.State == OfficerState.Locked)
            return;

        var strength = 0L;
        foreach (var skill in GetSkills(officer))
        {
            ResearchService.ResolveReferences(skill);
            strength += skill.CurrentLevel > 0 ? skill.GetMilitaryMightOnLevel(skill.CurrentLevel) : 0;
        }

        officer.SetOfficerSkillsStrength(strength);
    }

    public void RequestUpdateCommanderInSlot(long commanderId, long slotId, CallbackContainer<bool> callbacks) => Services.GetRequiredService<SlotService>().Order(
        Dispatcher.PostToGame(GameServerEndpoints.SLOT_COMMANDER, SyncLevel.None, new SlotCommanderRequest { CommanderId = commanderId, SlotId = slotId }), SlotType.Drevaner, true, callbacks);

    IEnumerable<ResearchProject> GetSkills(Officer commander) =>
        GetCommanderSkillTrees(commander).SelectMany(tree => ResearchService.GetOrCreateResearchTreeProjects(tree)).OfType<ResearchProject>();
}
