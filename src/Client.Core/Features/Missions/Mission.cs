using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// A mission as the server describes it to everybody: a chain of objectives, and what must be so to take it. Those on offer at a planet are
/// copies of their own, whose one action is to be taken.
/// </summary>
public partial class Mission : IMission
{
    const int LogGroup = (int)OrvexLogGroups.Missions;

    static readonly ActionTypeMask _supportedActionTypes = ActionType.Add + ActionType.Recall;
    static MissionRequirementsValidator? _requirementsValidator;

    IList<IMissionObjective>? _objectivesAsElements;
    IList<IMissionRequirement>? _requirementsAsElements;
    ShipInSystemRequirement? _shipInSystemRequirement;

    public long SpecId => Id;
    public IList<IMissionObjective> Objectives => _objectivesAsElements ??= [.. objectives_];
    public IList<IMissionRequirement> AcceptanceRequirements => _requirementsAsElements ??= [.. acceptanceRequirements_];
    public MissionState State => MissionState.None;
    public IMissionObjective? PreviousObjective => null;
    public IMissionObjective? ActiveObjective => null;
    public FleetPlayerData? AssignedFleet => null;
    public bool IsActive => false;
    public bool IsComplete => false;
    public bool IsClosed { get => false; set { } }
    public bool IsClaimable => false;
    public bool IsContract => Type != MissionType.Acquired;
    public IExpireTimerData? ExpiryTimer => null;
    public int PointsAccumulated => 0;
    public int Priority => Metadata?.Priority ?? 0;
    public bool IsFavourite { get; set; }
    public bool IsArchived { get; set; }
    public BundleMultiplier BundleRewardMultiplierType { get; set; }

    public Domain Domain => Domain.Missions;
    public ActionTypeMask SupportedActions => _supportedActionTypes;
    public ActionTypeMask EnabledActions => _supportedActionTypes;

    /// <summary>Judges the conditions of all missions from now on: each connection to a server has its own.</summary>
    public static void Initialize(MissionRequirementsValidator requirementsValidator) => _requirementsValidator = requirementsValidator;

    public IMissionObjective? GetObjective(long objectiveId) => objectives_.FirstOrDefault(objective => objective.Id == objectiveId);

    public bool TryGetMainActionTarget([NotNullWhen(true)] out IActionData? actionData, out ActionType actionType)
    {
        (actionData, actionType) = (this, ActionType.Add);
        return true;
    }

    /// <summary>Judges all conditions anew, so that their rows show what is so now.</summary>
    public ActionStatus GetActionStatus(ActionType type) =>
        type != ActionType.Add ? ActionStatus.Unsupported : _requirementsValidator == null ? ActionStatus.Unknown : EvaluateRequirements(_requirementsValidator);

    public int RemapReactiveFlag(int type) => IMissionDirtyFlags.OfAction(type);

    /// <summary>Requires one of the player's ships to be where the mission is offered.</summary>
    /// <returns>False when it had a place already.</returns>
    internal bool InizializeLocationRequirement(GSServiceRegistry serviceRegistry, NodeAddress? address)
    {
        if (_shipInSystemRequirement != null)
            return false;
        _shipInSystemRequirement = new ShipInSystemRequirement(serviceRegistry, this, address);
        return true;
    }

    ActionStatus EvaluateRequirements(MissionRequirementsValidator validator)
    {
        if (_shipInSystemRequirement is not { } location)
            return ActionStatus.Unknown;

        var areMet = true;
        foreach (var requirement in acceptanceRequirements_)
        {
            requirement.EvaluateState(validator);
            areMet &= requirement.IsMet;
        }

        return !location.IsMet ? location.StateIfNotMet : areMet ? ActionStatus.Ready : ActionStatus.Disabled_Requirement;
    }

    /// <summary>A ship is there: on its way through space when the mission needs one, else also in its dock.</summary>
    sealed class ShipInSystemRequirement(GSServiceRegistry services, Mission owner, NodeAddress? address) : OwnedActionRequirement<Mission>(owner)
    {
        public override ActionStatus StateIfNotMet => ActionStatus.Disabled_InvalidState;

        protected override bool CheckIsMet()
        {
            if (address is not null)
                return services.GetRequiredService<FleetService>().GetAllPlayerFleets().Exists(fleet => (fleet.IsDeployed || !_owner.FleetRequired) && address.InSameSystem(fleet.Address));
            Debug.LogErrorFormat(LogGroup, "Mission {0} is offered nowhere", _owner.Id);
            return false;
        }
    }
}
