using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>A mission that the player has taken: its description, joined with how far the player has come.</summary>
public partial class ActiveMission : IMission, IProgressData
{
    const int LogGroup = (int)OrvexLogGroups.Missions;

    // Masks made of hashes instead of positions. Screens rely on what they happen to hold.
    static readonly ActionTypeMask _supportedActionTypes = ActionType.Values.Manage | ActionType.Values.Remove | ActionType.Values.Claim | ActionType.Values.Recall;
    static readonly ActionTypeMask _actionsOnTheWay = ActionType.Values.Manage | ActionType.Values.Recall;

    // Answers for a mission that nobody has described yet.
    static readonly Mission _unknownSpec = new() { Metadata = new MissionMetaData { Priority = int.MaxValue } };

    readonly List<IMissionObjective> _visibleObjectives = [];

    public Mission? Spec { get; set; }
    Mission SpecOrUnknown => Spec ?? _unknownSpec;

    public long SpecId => MissionId;
    public IList<IMissionRequirement> AcceptanceRequirements => SpecOrUnknown.AcceptanceRequirements;

    /// <summary>What is done, the current one, and what follows up to the next decision.</summary>
    public IList<IMissionObjective> Objectives => field ??= _visibleObjectives.AsReadOnly();
    public MissionMetaData Metadata => SpecOrUnknown.Metadata;
    public MissionType Type => SpecOrUnknown.Type;
    public IMissionObjective? PreviousObjective { get; private set; }
    public IMissionObjective? ActiveObjective => activeObjective_ == null ? null : GetObjective(activeObjective_.Id);
    public FleetPlayerData? AssignedFleet => null;
    public bool FleetRequired => SpecOrUnknown.FleetRequired;
    public bool IsActive => true;
    public bool IsComplete => State == MissionState.ObjectivesComplete;

    /// <summary>Whether this start of the game is the first to know of it.</summary>
    public bool IsNew { get; internal set; }

    public bool IsClosed { get => false; set { } }
    public bool IsClaimable => false;
    public bool IsContract => SpecOrUnknown.IsContract;
    public IExpireTimerData? ExpiryTimer => null;
    public int PointsAccumulated => 0;
    public int Priority => SpecOrUnknown.Priority;
    public BundleMultiplier BundleRewardMultiplierType { get; set; }

    public bool IsFavourite
    {
        get => Spec?.IsFavourite == true;
        set
        {
            if (Spec != null)
                Spec.IsFavourite = value;
        }
    }

    public bool IsArchived
    {
        get => Spec?.IsArchived == true;
        set
        {
            if (Spec != null)
                Spec.IsArchived = value;
        }
    }

    public double CurrentValue => ObjectiveHistory.Count;
    public double MinValue => 0;
    public double MaxValue => _visibleObjectives.Count;
    public double NormalizedValue => _visibleObjectives.Count == 0 ? 0 : CurrentValue / MaxValue;
    public ProgressDataDisplayType Display => ProgressDataDisplayType.Default;

    public Domain Domain => Domain.Missions;
    public ActionTypeMask SupportedActions => _supportedActionTypes;
    public ActionTypeMask EnabledActions { get; private set; }

    public ActionStatus GetActionStatus(ActionType type) => ActionStatus.Ready;
    public IMissionObjective? GetObjective(long objectiveId) => Spec?.GetObjective(objectiveId);
    public List<InventoryItem>? GetRewards(RewardTypes rewardTypes) => SpecOrUnknown.GetRewards(rewardTypes);

    /// <summary>Out of the archive, on with the current objective, or the reward: whichever comes next.</summary>
    public bool TryGetMainActionTarget([NotNullWhen(true)] out IActionData? actionData, out ActionType actionType)
    {
        (actionData, actionType) = (this, ActionType.Invalid);
        if (IsArchived)
            actionType = ActionType.Recall;
        else if (State == MissionState.InProgress)
        {
            actionData = ActiveObjective as IActionData;
            actionType = actionData == null ? ActionType.Invalid : FirstOf(actionData.EnabledActions);
        }
        else if (EnabledActions.Contains(ActionType.Claim))
            actionType = ActionType.Claim;

        return actionData != null && actionType != ActionType.Invalid;
    }

    public void EvaluateEnabledActions()
    {
        var enabled = State == MissionState.ObjectivesComplete ? _actionsOnTheWay | ActionType.Claim : _actionsOnTheWay;
        if (enabled.Value == EnabledActions.Value)
            return;
        EnabledActions = enabled;
        DirtyFlagsObservable.SetFlag(IMissionDirtyFlags.ACTION_ENABLED);
    }

    int IActionData.RemapReactiveFlag(int type) => IMissionDirtyFlags.OfAction(type);
    int IProgressData.RemapReactiveFlag(int type) => MissionElementDirtyFlags.OfProgress(type);

    public bool Equals(IProgressData? other) =>
        other is { Display: ProgressDataDisplayType.Default } && other.CurrentValue == CurrentValue && other.MaxValue == MaxValue;

    partial void OnMergeFrom(ActiveMission other) => EvaluateEnabledActions();

    static ActionType FirstOf(ActionTypeMask actions)
    {
        for (var i = 0; i < ActionType.Length; i++)
            if ((actions.Value >> i & 1) != 0)
                return ActionType.IndexToEnum(i);
        return ActionType.Invalid;
    }
}
