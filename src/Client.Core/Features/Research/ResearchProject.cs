using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>A project of a research tree, and how far the player has got with it. <see cref="ResearchService"/> keeps it up to date.</summary>
public class ResearchProject : IActionData, IDisposable, IStatData, IBuffComparer
{
    const int Rows = 3;
    const long NoInstantUpgradeOptionCost = -1;

    readonly ResearchProjectSpec _spec;
    readonly CommanderSkillSpec? _commanderSkillSpec;
    readonly ActionDataContainer _upgradeActionData;
    readonly ProgressData _levelProgress;
    readonly IStatData[] _statsPerLevel;
    int _levelIndex = -1;
    StatType[]? _supportedStats;

    public ResearchProject(long projectId, ResearchTreeSpec? tree, ResearchProjectSpec spec, ResourceData? playerOwnedInstantResourceData, CommanderSkillSpec? commanderSkillSpec)
    {
        (Id, Tree, _spec, _commanderSkillSpec) = (projectId, tree, spec, commanderSkillSpec);
        _levelProgress = new ProgressData(0, spec.Levels.Count);
        _statsPerLevel = new IStatData[spec.Levels.Count + 1];
        Buffs = new BuffData?[spec.BuffEffectsIds.Count];
        var atOnce = playerOwnedInstantResourceData is { } currency ? new ResourceCostData(new MutableResourceData(currency.Spec, 0), currency) : null;
        _upgradeActionData = new ActionDataContainer(new CostList(), [], atOnce, new TimerDataContext(0));
        _upgradeActionData.DirtyFlagsObservable.Subscribe(OnActionDataChanged);
        NextLevelResearchTimeInSeconds = spec.Levels.Count > 0 ? spec.Levels[0].ResearchTimeInSeconds : 0;
    }

    public static class DirtyFlagsConsts
    {
        public const int ResearchStatus = 2;
        public const int Level = 4;
        public const int SupportedActions = 8;
        public const int ActionStatus = 2;
        public const int ActionCost = 16;
        public const int ActionTimeCost = 32;
        public const int Requirements = 64;
        public const int InstantCost = 128;
        public const int CanDoInstantAction = 256;
        public const int JobStatus = 512;
        public const int HelpStatus = 1024;
        public const int Everything = -1;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public bool HasReferences { get; set; }

    /// <summary>The seconds that the next level takes, with all buffs.</summary>
    public long NextLevelResearchTimeInSeconds { get; set; }

    /// <summary>The project's cell in the tree, column by column.</summary>
    public int Index { get; set; }

    public TreeConnection.Incoming IncomingConnection { get; set; }
    public List<Requirement>? IncomingRequirements { get; set; }
    public TreeConnection.Outgoing OutgoingConnection { get; set; }
    public List<Requirement>? OutgoingRequirements { get; set; }

    /// <summary>The column before, by rows; -1 for an empty cell.</summary>
    public List<long> PreviousProjects { get; set; } = [];

    /// <inheritdoc cref="PreviousProjects"/>
    public List<long> NextProjects { get; set; } = [];

    /// <summary>Shows that there is more to come.</summary>
    public bool IsSynthetic { get; set; }

    public int Row => Index % Rows;
    public int CurrentLevel => _levelIndex + 1;
    public int MaxLevel => _spec.Levels.Count;
    public int ResearchLevelsCount => _spec.Levels.Count;
    public bool IsMaxLevel => CurrentLevel == MaxLevel;
    public ResearchProjectLevel? CurrentResearchProjectLevel => _levelIndex < 0 ? null : _spec.Levels[_levelIndex];
    public IList<ResearchProjectLevel> Levels => _spec.Levels;
    public IList<Requirement> FirstLevelRequirements => _spec.Levels[0].Requirements;
    public IList<Requirement>? NextLevelResearchRequirements => NextLevel?.Requirements;
    public IList<Resource>? NextLevelStartResearchResourceCosts => NextLevel?.Costs;
    public long NextLevelResearchSpeedupHardCurrencyCost => NextLevel?.HardCurrencyCost ?? NoInstantUpgradeOptionCost;
    public bool NextLevelCanResearchInstant => NextLevelResearchSpeedupHardCurrencyCost >= NoInstantUpgradeOptionCost;
    public bool HasMilitaryMightIncrease => GetNextMilitaryMight() >= GetMilitaryMightOnLevel(CurrentLevel);
    public IdRefs IdRefs => _spec.IdRefs;
    public IList<long> BuffIds => _spec.BuffEffectsIds;
    public bool IsDoubler => _spec.Doubler;
    public long ViewLevel => _spec.ViewLevel;
    public int Generation => _spec.Generation;
    public ResearchTreeSpec? Tree { get; }
    public IProgressData Progress => _levelProgress;
    public bool IsSkill => Tree?.Type == (int)ResearchTreeType.Drevaners;
    public bool IsTalent => IsSkill && IsDoubler;
    public OfficerSkillType SkillType => _commanderSkillSpec?.SkillType ?? default;
    public int SkillSortOrder => _commanderSkillSpec?.SortOrder ?? -1;
    public long SkillGroupId => _commanderSkillSpec?.GroupId ?? -1;
    public bool HasBuffs => Buffs.Length > 0;

    /// <summary>The buffs of <see cref="BuffIds"/>, each as soon as it is known.</summary>
    public BuffData?[] Buffs { get; }

    public long Id { get; }
    public Domain Domain => Domain.Research;
    public ActionTypeMask SupportedActions => ActionType.Upgrade + ActionType.Assign;
    public ActionTypeMask EnabledActions => SupportedActions;

    ResearchProjectLevel? NextLevel => CurrentLevel < MaxLevel ? _spec.Levels[CurrentLevel] : null;

    public long GetMilitaryMightOnLevel(int level) => level < 0 || level > MaxLevel || MaxLevel == 0 ? -1 : level == 0 ? 0 : _spec.Levels[level - 1].MilitaryMight;
    public long GetNextMilitaryMight() => _spec.Levels[Math.Min(CurrentLevel, MaxLevel - 1)].MilitaryMight;
    public bool InSameTree(ResearchProject otherProject) => Tree != null && Tree.Id == otherProject?.Tree?.Id;

    /// <param name="index">-1 when nothing is researched.</param>
    public void SetResearchLevelIndex(int index)
    {
        foreach (var buff in Buffs)
            buff?.UpdateRank(index + 1);
        if (index == _levelIndex)
            return;

        _levelIndex = index;
        _levelProgress.CurrentValue = CurrentLevel;
        _levelProgress.DirtyFlagsObservable.TriggerReactiveEvent();
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Level);
    }

    /// <param name="upgradeCost">Of the next level; null at the last.</param>
    public void UpdateUpgradeData(List<MutableResourceData>? upgradeCost, ResourcesService resourcesService, MutableResourceData? instantCost)
    {
        _upgradeActionData.Costs.UpdateList(upgradeCost, resourcesService);
        _upgradeActionData.UpdateInstantCost(instantCost, resourcesService.GetMainHardCurrency());
        _upgradeActionData.Requirements.Clear();
        _upgradeActionData.Requirements.AddRange(NextLevelResearchRequirements ?? []);
        _upgradeActionData.Duration?.SetNewData(IsMaxLevel ? 0 : NextLevelResearchTimeInSeconds);
        DirtyFlagsObservable.SetFlag(
            DirtyFlagsConsts.ActionCost | DirtyFlagsConsts.InstantCost | DirtyFlagsConsts.Requirements | DirtyFlagsConsts.ActionTimeCost);
    }

    public void UpdateResearchTimeWithBuffs(BuffService buffService)
    {
        if (NextLevel is { } next)
            NextLevelResearchTimeInSeconds = (long)Math.Round(
                buffService.GetBuffedTime(next.ResearchTimeInSeconds, ClientModifierType.ModResearchSpeed, this), MidpointRounding.AwayFromZero);
    }

    public void UpdateJob(IJob? job)
    {
        _upgradeActionData.UpdateJob(job);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.JobStatus | DirtyFlagsConsts.ResearchStatus);
    }

    public ActionStatus GetActionStatus(ActionType type) => type == ActionType.Assign ? ActionStatus.Ready
        : type != ActionType.Upgrade ? ActionStatus.Unsupported
        : IsMaxLevel ? ActionStatus.Disabled_Maximum
        : _upgradeActionData.EvaluateActionStatus();

    public IReadOnlyList<ResourceCostData>? GetActionCost(ActionType type) => type == ActionType.Upgrade ? _upgradeActionData.ReadOnlyCost : null;
    public ITimerData? GetActionTimeCost(ActionType type) => type == ActionType.Upgrade ? _upgradeActionData.Duration : null;
    public IReadOnlyList<ActionRequirement>? GetRequirements(ActionType type) => type == ActionType.Upgrade ? _upgradeActionData.ReadOnlyRequirements : null;
    public ResourceCostData? GetInstantCost(ActionType type) => CanDoInstantAction(type) ? _upgradeActionData.InstantCost : null;
    public bool CanDoInstantAction(ActionType type) => type == ActionType.Upgrade && (_upgradeActionData.ActiveJob != null || NextLevelCanResearchInstant);
    public IJob? GetActionJob(ActionType type) => SupportedActions.Contains(type) ? _upgradeActionData.ActiveJob : null;
    public int GetGeneration() => Generation;

    public int RemapReactiveFlag(int type) => type switch
    {
        ActionDataReactiveFlags.EnabledActions => DirtyFlagsConsts.SupportedActions,
        ActionDataReactiveFlags.ActionStatus => DirtyFlagsConsts.ActionStatus,
        _ => ActionDataReactiveFlags.InRow(type, DirtyFlagsConsts.ActionCost / ActionDataReactiveFlags.ActionCost, ActionDataReactiveFlags.HelpStatus)
    };

    public IProgressData GetStat(StatType type) => GetStat(type, CurrentLevel);
    public IProgressData GetStat(StatType type, int level, int tier) => GetStat(type, level);

    public IProgressData GetStat(StatType type, int level) => type != StatType.Level ? Buffs.FirstOrDefault()?.GetStat(type, level) ?? ProgressData.Null
        : level == CurrentLevel ? _levelProgress
        : new ProgressData(level, MaxLevel);

    /// <summary>The figures on that level; null when there is none.</summary>
    public IStatData? GetStats(int level) => level < 0 || level > MaxLevel ? null : _statsPerLevel[level] ??= new StatDataSnapshot(this, level);

    public StatType[] GetSupportedStats() => _supportedStats ??= [.. Buffs.FirstOrDefault()?.GetSupportedStats() ?? [], StatType.Level];

    public void Dispose() => _upgradeActionData.DirtyFlagsObservable.Unsubscribe(OnActionDataChanged);

    void OnActionDataChanged(int flags)
    {
        if ((flags & (ActionDataReactiveFlags.ActionStatus | ActionDataReactiveFlags.ActionCost)) != 0)
            DirtyFlagsObservable.SetFlag(
                DirtyFlagsConsts.JobStatus | DirtyFlagsConsts.CanDoInstantAction | DirtyFlagsConsts.InstantCost | DirtyFlagsConsts.ResearchStatus);
        if ((flags & ActionDataReactiveFlags.HelpStatus) != 0)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.HelpStatus);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
