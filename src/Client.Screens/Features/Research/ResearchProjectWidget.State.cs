using System.Linq;

namespace Vantro.Orvex.Research;

public partial class ResearchProjectWidget
{
    static readonly int s_isHidden = NameHash.Of("IsHiddenResearchInfoNode");
    static readonly int s_state = NameHash.Of("ResearchState");
    static readonly int s_isSkill = NameHash.Of("IsSkill");
    static readonly int s_unlockable = NameHash.Of("Unlockable");
    static readonly int s_resourcesMet = NameHash.Of("ResourcesMet");
    static readonly int s_requirementsMet = NameHash.Of("RequirementsMet");
    static readonly int s_inConnection = NameHash.Of("InConnectionType");
    static readonly int s_outConnection = NameHash.Of("OutConnectionType");
    static readonly int s_inActive = NameHash.Of("InConnectionActive");
    static readonly int s_outActive = NameHash.Of("OutConnectionActive");
    static readonly int s_isDoubler = NameHash.Of("IsDoubler");
    static readonly int s_requiresLevel = NameHash.Of("RequiresLevel");
    static readonly int s_skillType = NameHash.Of("SkillType");
    static readonly int s_isTalent = NameHash.Of("IsTalent");
    static readonly int s_selectable = NameHash.Of("Selectable");
    static readonly int s_isSelected = NameHash.Of("IsSelected");
    static readonly int s_inCooldown = NameHash.Of("InCooldown");

    enum ResearchState
    {
        Locked, Available, Researching, Finished, AtMaximum
    }

    public void EvaluateState()
    {
        if (Context == null)
            return;

        var project = Context;
        _stateAnimator.SetBoolSafe(s_isHidden, project.IsSynthetic);
        if (project.IsSynthetic)
            return;

        var status = project.GetActionStatus(ActionType.Upgrade);
        var state = StateOf(status);
        if (_researchArtImage != null && (state == ResearchState.Locked ? _lockedMaterial : _normalMaterial) is var material && material != null)
            _researchArtImage.Material = material;

        var requirementsMet = status is not (ActionStatus.Disabled_Requirement or ActionStatus.Disabled_Maximum);
        var (isSelected, inCooldown) = EvaluateSlot();
        _stateAnimator.SetIntegerSafe(s_state, (int)state);
        _stateAnimator.SetBoolSafe(s_isSkill, project.IsSkill);
        _stateAnimator.SetBoolSafe(s_unlockable, state != ResearchState.Locked && requirementsMet && project.IsSkill && project.CurrentLevel == 0);
        _stateAnimator.SetBoolSafe(s_resourcesMet, project.GetActionCost(ActionType.Upgrade)?.All(static cost => cost.CanAfford) ?? true);
        _stateAnimator.SetBoolSafe(s_requirementsMet, requirementsMet);
        _stateAnimator.SetIntegerSafe(s_inConnection, (int)project.IncomingConnection);
        _stateAnimator.SetIntegerSafe(s_outConnection, (int)project.OutgoingConnection);
        _stateAnimator.SetBoolSafe(s_inActive, project.IncomingRequirements is { Count: > 0 } incoming && incoming.TrueForAll(static requirement => requirement.IsMet));
        _stateAnimator.SetBoolSafe(s_outActive, project.OutgoingRequirements is { Count: > 0 } outgoing && outgoing.TrueForAll(static requirement => requirement.IsMet));
        _stateAnimator.SetBoolSafe(s_isDoubler, project.IsDoubler);
        _stateAnimator.SetBoolSafe(s_requiresLevel, !requirementsMet && project.IsSkill && HasModuleLevelRequirement());
        _stateAnimator.SetIntegerSafe(s_skillType, (int)project.SkillType);
        _stateAnimator.SetBoolSafe(s_isTalent, project.IsTalent);
        _stateAnimator.SetBoolSafe(s_selectable, project.SkillType == OfficerSkillType.Selectable);
        _stateAnimator.SetBoolSafe(s_isSelected, isSelected);
        _stateAnimator.SetBoolSafe(s_inCooldown, inCooldown);
    }

    /// <summary>Once begun a project isn't shown as locked any more, whatever its next level asks for.</summary>
    public bool IsStateDisabled(ActionStatus actionStatus) =>
        Context.IncomingRequirements?.Exists(static requirement => !requirement.IsMet) == true || actionStatus == ActionStatus.Disabled_Requirement && Context.CurrentLevel == 0;

    /// <summary>The level that a commander's building needs for the first level of a skill; 0 for none.</summary>
    public long GetModuleLevelRequirement() => Context.IsSkill ? FirstModuleRequirement?.Level ?? 0 : 0;

    public bool HasModuleLevelRequirement() => Context.IsSkill && Context.IncomingRequirements is { Count: > 0 } && FirstModuleRequirement is { IsMet: false };

    Requirement? FirstModuleRequirement => Context.Levels.Count == 0 ? null : Context.FirstLevelRequirements.FirstOrDefault(static requirement => requirement.Type == RequirementType.ModuleLevel);

    ResearchState StateOf(ActionStatus status) => IsStateDisabled(status) ? ResearchState.Locked
        : status == ActionStatus.Disabled_Maximum ? ResearchState.AtMaximum
        : status.IsSameOrder(ActionStatus.InProgress) ? ResearchState.Researching
        : status.IsSameOrder(ActionStatus.Complete) ? ResearchState.Finished
        : ResearchState.Available;

    /// <summary>Whether the skill is the player's choice of its group, and whether that can't be changed for a while.</summary>
    (bool IsSelected, bool InCooldown) EvaluateSlot()
    {
        StopCooldown();
        if (!Context.IsSkill || Context.SkillType != OfficerSkillType.Selectable || Context.CurrentLevel == 0 || Hub.ResearchManager.GetAssociatedSlotIfAvailable(Context) is not { } slot)
            return default;

        var isSelected = slot.SlotItemId == Context.Id;
        var end = slot.SelectableSkillSlotParams?.CooldownExpiration?.ToDateTime() ?? default;
        if (isSelected || end <= DateTimeUtils.UtcNow)
            return (isSelected, false);

        if (_cooldownIndicator != null)
        {
            _cooldownTimer = new TimerDataContext(DateTimeUtils.UtcNow, end);
            _cooldownTimer.DirtyFlagsObservable.Subscribe(OnReactiveTimerEventHandler);
        }

        return (false, true);
    }

    void StopCooldown()
    {
        _cooldownTimer?.DirtyFlagsObservable.Unsubscribe(OnReactiveTimerEventHandler);
        _cooldownTimer = null;
    }

    void OnReactiveTimerEventHandler(int dirtyFlags)
    {
        if (_cooldownTimer is not { } timer)
            return;
        if (timer.TimerState == TimerStates.Complete)
            EvaluateState();
        else
            _cooldownIndicator!.FillAmount = 1 - (float)timer.NormalizedValue;
    }
}
