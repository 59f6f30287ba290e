using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// A mission as the screens show it: one on offer (<see cref="Mission"/>), one that the player is on (<see cref="ActiveMission"/>), or an
/// event of the platform.
/// </summary>
public interface IMission : IReactiveObservable, IActionData, IRewardProvider
{
    long SpecId { get; }

    /// <summary>Null when anybody can take it.</summary>
    IList<IMissionRequirement>? AcceptanceRequirements { get; }
    IList<IMissionObjective> Objectives { get; }
    MissionState State { get; }
    MissionMetaData Metadata { get; }
    MissionType Type { get; }

    /// <summary>The one that was done last.</summary>
    IMissionObjective? PreviousObjective { get; }
    IMissionObjective? ActiveObjective { get; }

    /// <summary>Null when any fleet will do.</summary>
    FleetPlayerData? AssignedFleet { get; }

    /// <summary>A ship must be there to take it.</summary>
    bool FleetRequired { get; }

    /// <summary>Taken, and not claimed yet.</summary>
    bool IsActive { get; }

    /// <summary>Every objective is done.</summary>
    bool IsComplete { get; }
    bool IsClosed { get; set; }

    /// <summary>Whether its reward can be claimed here. Events say so; a mission is claimed through its action.</summary>
    bool IsClaimable { get; }
    bool IsContract { get; }
    IExpireTimerData? ExpiryTimer { get; }
    int PointsAccumulated { get; }

    /// <summary>The lower, the earlier in the list.</summary>
    int Priority { get; }

    /// <summary>Set by the player, as is <see cref="IsArchived"/>.</summary>
    bool IsFavourite { get; }
    bool IsArchived { get; }

    IMissionObjective? GetObjective(long objectiveId);

    /// <summary>What its main button does, and to what.</summary>
    bool TryGetMainActionTarget([NotNullWhen(true)] out IActionData? actionData, out ActionType actionType);
}

/// <summary>The bits under which any <see cref="IMission"/> tells of a change.</summary>
public static class IMissionDirtyFlags
{
    public const int State = 1;
    public const int ActiveObjective = 2;
    public const int ACTION_STATUS = 4;
    public const int ACTION_COST = 8;
    public const int ACTION_TIMER = 16;
    public const int ACTION_REQUIREMENTS = 32;
    public const int ACTION_INSTANT = 64;
    public const int ACTION_ENABLED = 128;
    public const int ACTIONS = ACTION_STATUS | ACTION_COST | ACTION_TIMER | ACTION_REQUIREMENTS | ACTION_INSTANT | ACTION_ENABLED;
    public const int HELP_STATE = 256;

    /// <param name="type">One of <see cref="ActionDataReactiveFlags"/>.</param>
    internal static int OfAction(int type) => type switch
    {
        ActionDataReactiveFlags.ActionStatus or ActionDataReactiveFlags.JobStatus => ACTION_STATUS,
        ActionDataReactiveFlags.ActionCost or ActionDataReactiveFlags.InstantCost => ACTION_COST,
        ActionDataReactiveFlags.ActionTimeCost => ACTION_TIMER,
        ActionDataReactiveFlags.Requirements => ACTION_REQUIREMENTS,
        ActionDataReactiveFlags.HelpStatus => HELP_STATE,
        _ => type
    };
}
