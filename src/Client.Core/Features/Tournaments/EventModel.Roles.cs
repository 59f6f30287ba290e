using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;

namespace Vantro.OrvexPlatform.Models;

/// <summary>How an event looks to screens that were made for missions, achievements and films.</summary>
public sealed partial class EventModel
{
    static readonly ActionTypeMask Nothing = ActionType.Invalid;

    Starbase? _starbase;
    StarbaseData? _starbaseData;
    MissionMetaData? _missionMetaData;

    /// <summary>The events of its category, in their order.</summary>
    public IReadOnlyList<ITournament> TournamentGroupEvents { get; set; } = [];
    public ActionSpec? TargetCTA { get; private set; }

    public MissionState State => _objectives.TrueForAll(static step => step.State == ObjectiveState.Complete) ? MissionState.ObjectivesComplete
        : Schedule is { CurrentState: TournamentState.Open or TournamentState.Joined } ? MissionState.InProgress
        : MissionState.None;

    public MissionType Type => Category.Value switch
    {
        EventCategories.Values.Dailygoals => MissionType.DailyGoal,
        EventCategories.Values.Dailymilestone => MissionType.DailyMilestone,
        _ => MissionType.None
    };

    public bool IsActive => State == MissionState.InProgress;
    public bool IsComplete => State == MissionState.ObjectivesComplete;

    long IMission.SpecId => -1;
    IList<IMissionRequirement>? IMission.AcceptanceRequirements => null;
    MissionMetaData IMission.Metadata => MissionMetaData;
    IMissionObjective? IMission.PreviousObjective => null;
    IMissionObjective? IMission.ActiveObjective => this;
    FleetPlayerData? IMission.AssignedFleet => null;
    bool IMission.FleetRequired => false;
    bool IMission.IsContract => false;
    bool IMission.IsFavourite => false;
    bool IMission.IsArchived => false;
    IMissionObjective? IMission.GetObjective(long objectiveId) => null;

    MissionElementTypes IMissionElement.ElementType => MissionElementTypes.DailyObjective;
    ObjectiveState IMissionElement.State => (ObjectiveState)State;
    IProgressData? IMissionElement.Progress => this;
    IdRefs IMissionElement.IdRefs => MissionMetaData.MissionIdRefs;
    ActionSpec? IMissionObjective.TargetAction => TargetCTA;
    long IMissionObjective.CurrentCounterValue => (long)CurrentValue;
    bool IMissionObjective.AutoComplete { get => true; set { } }
    void IMissionObjective.UpdateIsLastTier(bool isLastTier) { }

    public Domain Domain => TargetCTA != null && IsActive && !IsRewardClaimable && Category.Value is EventCategories.Values.Dailygoals or EventCategories.Values.Dailymilestone
        or EventCategories.Values.FieldTraining or EventCategories.Values.FtCategory ? TargetCTA.Domain : Domain.Missions;

    public ActionTypeMask SupportedActions => Domain.Value switch
    {
        Domain.Values.Alliances => (ActionTypeMask)ActionType.Manage + ActionType.Help + ActionType.Add + ActionType.Attack,
        Domain.Values.Missions or Domain.Values.Ship or Domain.Values.Awayteams => ActionType.Manage,
        Domain.Values.Modules => ActionType.View,
        Domain.Values.Officers => (ActionTypeMask)ActionType.Manage + ActionType.Purchase,
        Domain.Values.Poi => (ActionTypeMask)ActionType.Attack + ActionType.Harvest + ActionType.View,
        Domain.Values.Research => ActionType.Upgrade,
        Domain.Values.Shop => (ActionTypeMask)ActionType.Claim + ActionType.Purchase,
        Domain.Values.Forbiddentech => (ActionTypeMask)ActionType.Upgrade + ActionType.Promote + ActionType.Assign,
        _ => Nothing
    };

    public ActionTypeMask EnabledActions => IsComplete ? ActionType.Claim : SupportedActions;

    IAchievement.CategoryStates IAchievement.CategoryState => IAchievement.CategoryStates.Active;

    public EventVideoAssets? VisualVideoAssets => MetaData?.VisualVideoAssets;
    public string VideoId => MetaData?.VisualVideoId ?? "";

    MissionMetaData MissionMetaData => _missionMetaData ??= new MissionMetaData
    {
        MissionIdRefs = new IdRefs { LocaStringId = ConfigId, ArtStringId = PromotedIconId, ArtFileReference = MarketingImageId },

        // The event's picture isn't put together from people and places.
        BackgroundId = -1, ForegroundActorId = -1, ForegroundModuleId = -1, ForegroundNodeId = -1, ForegroundPropId = -1, ForegroundShipId = -1, ForegroundSystemId = -1
    };

    public ActionStatus GetActionStatus(ActionType type) =>
        IsRewardClaimable && type == ActionType.Claim ? ActionStatus.Ready
        : !IsActive ? ActionStatus.Unknown
        : type != ActionType.Invalid && SupportedActions.Contains(type) ? ActionStatus.Ready : ActionStatus.Unsupported;

    /// <summary>Only what players do from a list of goals has one.</summary>
    public bool TryGetMainActionTarget([NotNullWhen(true)] out IActionData? actionData, out ActionType actionType)
    {
        actionData = this;
        actionType = Category.Value switch
        {
            EventCategories.Values.Dailygoals or EventCategories.Values.FieldTraining =>
                IsRewardClaimable ? ActionType.Claim : IsActive && IsAchievementActive() ? TargetCTA?.ActionType ?? ActionType.Invalid : ActionType.Invalid,
            EventCategories.Values.Dailymilestone => IsRewardClaimable ? ActionType.Claim : ActionType.Manage,
            _ => ActionType.Invalid
        };
        return actionType != ActionType.Invalid;
    }

    bool IMissionObjective.TryGetTargetPosition(NodeDepth depth, out Vector3 position)
    {
        position = _starbase?.Coordinates is not { } place ? Vector3.Zero
            : depth == NodeDepth.Galaxy ? ((ILocationData?)_starbaseData)?.GetRelativePosition(depth) ?? Vector3.Zero
            : new Vector3(place.X, 0, place.Y);
        return true;
    }

    bool IMissionObjective.TryGetTargetAddress(out NodeAddress address)
    {
        address = _starbase?.Address is { } home ? new NodeAddress(home.System) : NodeAddress.GalaxyAddress;
        return true;
    }

    /// <summary>An event may mark a place without a picture of its own.</summary>
    public bool TryGetCalloutImageIdForNode(long nodeId, [NotNullWhen(true)] out IdRefs? callout) =>
        (callout = MetaData?.Highlights.FirstOrDefault(highlight => highlight.CalloutAssetId.Length > 0 && highlight.NodeIds.Contains(nodeId))?.CalloutIdRefs) != null;

    public bool CanClaimPreviousAchievement() => TournamentGroupEvents.ElementAtOrDefault(EventIndex - 1) is { } previous &&
        (previous.Tiers.Count > 0 && previous.Tiers[0].CurrentState == TournamentTierState.ReadyToCollect || (previous.PointsRemainingToCompleteAllMilestones <= 0 && !previous.CanClaim));

    public bool IsAchievementActive()
    {
        if (EventIndex == 0 || !CategoryShouldRespectPriority)
            return true;
        if (!CanClaimPreviousAchievement())
            return TournamentGroupEvents.ElementAtOrDefault(EventIndex - 1) is not { PointsRemainingToCompleteAllMilestones: > 0 };
        return TournamentGroupEvents.Take(EventIndex).All(static done => done is { PointsRemainingToCompleteAllMilestones: <= 0, CanClaim: false });
    }

    public bool HasVisualVideoAssets() => VisualVideoAssets != null;

    public string GetVideoAssetByLanguage(string? language)
    {
        var films = VisualVideoAssets;
        var film = language switch
        {
            "Spanish" => films?.Es,
            "French" => films?.Fr,
            "German" => films?.De,
            "Italian" => films?.It,
            "Japanese" => films?.Ja,
            "Portuguese" => films?.Pt,
            "Russian" => films?.Ru,
            "ChineseSimplified" => films?.Cn,
            "Korean" => films?.Ko,
            "ChineseTraditional" => films?.Hk,
            _ => films?.En
        };
        return string.IsNullOrEmpty(film) ? films?.En ?? "" : film;
    }

    /// <summary>Finds out where "go" leads.</summary>
    internal void EvaluateCTA(SpecService? specs)
    {
        if (MetaData is { Cta: not 0 and var action } && TargetCTA?.Id != action)
            TargetCTA = specs?.GetActionSpec(action);
    }

    internal void SetStarbaseData(Starbase? starbase, StarbaseData? data) => (_starbase, _starbaseData) = (starbase, data);
}
