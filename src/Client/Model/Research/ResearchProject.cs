/*
 * Models a research project both as a node linked to others and as an object that can be acted on,
 * buffed and queried for stats. The links are plain settable properties: whoever builds the tree
 * fills them, and nothing here checks that they agree. Level, cost, buff and identity members are
 * constants that do not depend on those links, and SetResearchLevelIndex and UpdateJob leave them
 * unchanged. Missing data reads differently by group: null for costs and lists, -1 for identifiers
 * and ProgressData.Zero for stats.
 */
using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Services;

namespace Vantro.OrvexServer.Models;

/// <summary>A project of a research tree, and how far the player has got with it.</summary>
[NotBuilt]
public class ResearchProject : IActionData, IDisposable, IStatData, IBuffComparer
{
    public bool HasReferences { get; set; }
    public long NextLevelResearchTimeInSeconds { get; set; }
    /// <summary>
    /// Plain storage; SetResearchLevelIndex does not write it.
    /// </summary>
    public int Index { get; set; }
    public TreeConnection.Incoming IncomingConnection { get; set; }
    /// <summary>
    /// Null until filled, as are the other settable lists here, so a project without links can show
    /// null instead of an empty list.
    /// </summary>
    public List<Requirement> IncomingRequirements { get; set; }
    public TreeConnection.Outgoing OutgoingConnection { get; set; }
    public List<Requirement> OutgoingRequirements { get; set; }
    /// <summary>
    /// Holds numbers, not ResearchProject references, so following a link needs a lookup. Adding
    /// one here does not update NextProjects on the project at the other end.
    /// </summary>
    public List<long> PreviousProjects { get; set; }
    public List<long> NextProjects { get; set; }
    public bool IsSynthetic { get; set; }

    public int Row => 0;
    public int CurrentLevel => 0;
    public int MaxLevel => 0;
    public int ResearchLevelsCount => 0;
    public bool IsMaxLevel => false;
    public ResearchProjectLevel CurrentResearchProjectLevel => null;
    public IList<ResearchProjectLevel> Levels => null;
    public IList<Requirement> FirstLevelRequirements => null;
    public IList<Requirement> NextLevelResearchRequirements => null;
    public IList<Resource> NextLevelStartResearchResourceCosts => null;
    /// <summary>
    /// -1, where 0 could be read as free. Test for a negative value before showing it or adding it
    /// to a sum.
    /// </summary>
    public long NextLevelResearchSpeedupHardCurrencyCost => -1;
    public bool NextLevelCanResearchInstant => false;
    public bool HasMilitaryMightIncrease => false;
    public IdRefs IdRefs => null;
    public IList<long> BuffIds => null;
    public bool IsDoubler => false;
    public long ViewLevel => 0;
    /// <summary>
    /// -1, while GetGeneration() gives 0. The two are separate members, so one can't replace the
    /// other in a comparison.
    /// </summary>
    public int Generation => -1;
    public ResearchTreeSpec Tree => null;
    public IProgressData Progress => null;
    public bool IsSkill => false;
    public bool IsTalent => false;
    public OfficerSkillType SkillType => default;
    public int SkillSortOrder => -1;
    public long SkillGroupId => -1;
    public bool HasBuffs => false;
    /// <summary>
    /// Null while HasBuffs is false, so test HasBuffs before enumerating.
    /// </summary>
    public BuffData[] Buffs => null;
    public DirtyFlagsObservable DirtyFlagsObservable => null;

    public long Id => -1;
    public Domain Domain => default;
    public ActionTypeMask SupportedActions => default;
    public ActionTypeMask EnabledActions => default;
    public int ModuleID => -1;
    public long FactionID => -1;
    public long HullID => -1;
    public HullType HullType => HullType.Any;
    public int Grade => -1;
    public bool IsDeployed => false;
    public bool IsDestroyed => false;
    public bool IsStarbaseModule => false;
    public long ResourceID => -1;
    public List<IBuffData> AdditionalBuffs => null;

    /// <summary>
    /// -1 for every level, while GetNextMilitaryMight gives 0. Subtracting one from the other
    /// yields 1, which is not a gain, so check for the negative value first.
    /// </summary>
    public long GetMilitaryMightOnLevel(int level) => -1;
    public long GetNextMilitaryMight() => 0;
    /// <summary>
    /// The argument is not read, so null and the project itself give false too.
    /// </summary>
    public bool InSameTree(ResearchProject otherProject) => false;

    public void SetResearchLevelIndex(int index)
    {
    }

    public void UpdateJob(IJob job)
    {
    }

    public ActionStatus GetActionStatus(ActionType type) => ActionStatus.Unsupported;
    /// <summary>
    /// Null in both overloads, whatever the index, so a caller that sums the costs needs a null
    /// check.
    /// </summary>
    public IReadOnlyList<ResourceCostData> GetActionCost(ActionType type) => null;
    public IReadOnlyList<ResourceCostData> GetActionCost(ActionType type, int index) => null;
    public ITimerData GetActionTimeCost(ActionType type) => null;
    public ITimerData GetActionTimeCost(ActionType type, int index) => null;
    public IReadOnlyList<ActionRequirement> GetRequirements(ActionType type) => null;
    public IReadOnlyList<ActionRequirement> GetRequirements(ActionType type, int index) => null;
    public ResourceCostData GetInstantCost(ActionType type) => null;
    public bool CanDoInstantAction(ActionType type) => false;
    public IJob GetActionJob(ActionType type) => null;
    public int RemapReactiveFlag(int type) => 0;
    public int GetGeneration() => 0;

    /// <summary>
    /// Type, level and tier are ignored, so the three overloads return the same ProgressData.Zero.
    /// </summary>
    public IProgressData GetStat(StatType type) => ProgressData.Zero;
    public IProgressData GetStat(StatType type, int level) => ProgressData.Zero;
    public IProgressData GetStat(StatType type, int level, int tier) => ProgressData.Zero;
    public bool IsHighlighted(StatType type) => false;
    public bool IsHighlighted(StatType type, int level) => false;
    /// <summary>
    /// Empty rather than null, so it can be enumerated without a check.
    /// </summary>
    public StatType[] GetSupportedStats() => [];

    public void Dispose()
    {
    }
}
