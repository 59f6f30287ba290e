using System;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// One step of a mission. While it is the current one it is linked to what the server says about the player, and follows that; before and
/// after it keeps a state of its own.
/// </summary>
public partial class MissionObjective : IMissionObjective, IActionData, IProgressData
{
    const int LogGroup = (int)OrvexLogGroups.Missions;
    const long NoTarget = -1;

    ObjectiveActionRequirement? _actionRequirement;
    ActiveObjective? _activeObjective;
    ObjectiveState _state;

    public partial class DirtyFlagsConsts
    {
        public const int ACTION_STATUS = IMissionDirtyFlags.ACTION_STATUS;
        public const int ACTION_COST = IMissionDirtyFlags.ACTION_COST;
        public const int ACTION_TIMER = IMissionDirtyFlags.ACTION_TIMER;
        public const int ACTION_REQUIREMENTS = IMissionDirtyFlags.ACTION_REQUIREMENTS;
        public const int ACTION_INSTANT = IMissionDirtyFlags.ACTION_INSTANT;
        public const int ACTIONS = ACTION_STATUS | ACTION_COST | ACTION_TIMER | ACTION_REQUIREMENTS | ACTION_INSTANT;
        public const int HELP_STATE = 128;
    }

    public MissionElementTypes ElementType => MissionElementTypes.StandardObjective;
    public ObjectiveState State => _activeObjective?.State ?? _state;

    /// <summary>Whether the objective was done before the mission came to it, so that nobody has asked for it yet.</summary>
    public bool WasPassedOver { get; internal set; }
    internal bool IsUntouched => _state == ObjectiveState.None;
    public IProgressData Progress => this;

    /// <summary>The objective's icon goes by its kind.</summary>
    public IdRefs IdRefs => field ??= new IdRefs { LocaId = Metadata?.TransId ?? 0, ArtId = (long)Type };

    /// <summary>For this player the server may have chosen another place or enemy than for all.</summary>
    public Types.MissionAttributes? Attributes => UseOverrides ? _activeObjective!.OverrideAttributes : attributes_;
    public bool UseOverrides => _activeObjective?.OverrideAttributes != null &&
        (IsDynamic || Type is ObjectiveType.TargetDestination or ObjectiveType.PlanetDestination or ObjectiveType.DefeatNpcInstantiated);

    public ObjectiveDefinition? Definition { get; set; }
    public FactionsData? Faction { get; set; }
    public DialogueData? ObjectiveStart { get; set; }
    public DialogueData? ObjectiveEnd { get; set; }
    public DilemmaData? DilemmaObj { get; set; }
    public bool IsDilemmaChoice => Type == ObjectiveType.DilemmaObjective;
    public bool IsDilemmaOutcome { get; set; }
    public bool IsClaimable => false;
    public ActionSpec? TargetAction => Metadata?.ActionSpec;
    public long CurrentCounterValue => _activeObjective?.CurrentCounterValue ?? 0;

    /// <summary>When the server has told of <see cref="CurrentCounterValue"/>: what was dug until then is counted in it.</summary>
    public DateTime CountedAt { get; internal set; }
    public bool HasPersistentNotification => Metadata?.HasStickyToast == true;
    public int RecommendedLevel => Difficulty;
    public int MarauderLevel => Attributes?.DefeatNpcGlobalAttribues?.Level ?? 1;
    public ITutorialData? TutorialData => Metadata;

    public double CurrentValue => _activeObjective?.CurrentCounterValue ?? (_state == ObjectiveState.Complete ? TargetCounterValue : 0);
    public double MinValue => 0;
    public double MaxValue => TargetCounterValue > 0 ? TargetCounterValue : 1;
    public double NormalizedValue => _activeObjective != null ? CurrentValue / MaxValue : _state == ObjectiveState.Complete ? 1 : 0;
    public ProgressDataDisplayType Display => ProgressDataDisplayType.Default;

    public Domain Domain => TargetAction?.Domain ?? Domain.Invalid;
    public ActionTypeMask SupportedActions => TargetAction?.ActionType ?? default(ActionTypeMask);
    public ActionTypeMask EnabledActions => SupportedActions;

    public ActionStatus GetActionStatus(ActionType type) =>
        State != ObjectiveState.Active || _actionRequirement is not { } requirement ? ActionStatus.Unsupported : requirement.IsMet ? ActionStatus.Ready : requirement.StateIfNotMet;

    public bool TryGetActionTargetId(out long id)
    {
        id = NoTarget;
        return _actionRequirement?.TryGetActionTargetId(out id) == true;
    }

    public bool TryGetTargetCost([NotNullWhen(true)] out ResourceCostData? cost) => (cost = _actionRequirement?.Cost) != null;
    public bool TryGetActionTarget([NotNullWhen(true)] out IActionData? actionTarget) => (actionTarget = _actionRequirement?.ActionTarget) != null;

    public bool TryGetTargetPosition(NodeDepth depth, out Vector3 position)
    {
        position = default;
        return _actionRequirement?.TryGetTargetPosition(out position) == true;
    }

    public bool TryGetTargetAddress(out NodeAddress address)
    {
        address = _actionRequirement?.TargetAddress ?? NodeAddress.InvalidAddress;
        return !ReferenceEquals(address, NodeAddress.InvalidAddress);
    }

    public void UpdateIsLastTier(bool isLastTier)
    {
    }

    /// <summary>Called once the metadata has its <see cref="ActionSpec"/>.</summary>
    public void InitializeRequirements(GSServiceRegistry serviceRegistry) => _actionRequirement ??= CreateActionRequirement(serviceRegistry);

    /// <summary>Makes it follow what the server says about the player, or by itself again.</summary>
    /// <returns>False when it did so already.</returns>
    public bool UpdateActiveObjective(ActiveObjective? activeObjective, ActiveMission activeMission)
    {
        if (ReferenceEquals(activeObjective, _activeObjective))
            return false;

        _activeObjective?.DirtyFlagsObservable.Unsubscribe(OnActiveObjectiveReactiveEventCallback);
        _activeObjective = activeObjective;
        _actionRequirement?.UpdateAttribute(activeMission);
        if (activeObjective == null)
            return true;
        OnActiveObjectiveReactiveEventCallback(ActiveObjective.DirtyFlagsConsts.AllGeneratedFields);
        activeObjective.DirtyFlagsObservable.Subscribe(OnActiveObjectiveReactiveEventCallback);
        return true;
    }

    /// <summary>The objective's state only moves forward.</summary>
    public bool TrySetDesiredState(ObjectiveState targetState)
    {
        if (_state >= targetState || _state is not (ObjectiveState.None or ObjectiveState.Active))
            return false;
        _state = targetState;
        DirtyFlagsObservable.SetFlag(MissionElementDirtyFlags.OBJECTIVE_State);
        DirtyFlagsObservable.TriggerReactiveEvent();
        return true;
    }

    int IActionData.RemapReactiveFlag(int type) => type == ActionDataReactiveFlags.HelpStatus ? DirtyFlagsConsts.HELP_STATE : IMissionDirtyFlags.OfAction(type);
    int IProgressData.RemapReactiveFlag(int type) => MissionElementDirtyFlags.OfProgress(type);

    public bool Equals(IProgressData? other) =>
        other is not null && other.CurrentValue == CurrentValue && other.NormalizedValue == NormalizedValue && other.MaxValue == MaxValue && other.MinValue == 0;

    void OnActiveObjectiveReactiveEventCallback(int dirtyFlags)
    {
        if ((dirtyFlags & ActiveObjective.DirtyFlagsConsts.STATE) != 0)
            dirtyFlags |= MissionElementDirtyFlags.OBJECTIVE_State;
        if ((dirtyFlags & ActiveObjective.DirtyFlagsConsts.AllGeneratedFields) != 0)
            dirtyFlags |= MissionElementDirtyFlags.PROGRESS_CurrentValue;
        DirtyFlagsObservable.SetFlag(dirtyFlags);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
