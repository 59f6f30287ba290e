using System;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>When a fleet will have dug what a mission asks for. Its hold may take much longer to fill, but that isn't what the player waits for.</summary>
static class MinedGoal
{
    /// <returns>Null when no mission waits for it, or its hold is full before.</returns>
    public static TimerDataContext? TimeLeft(FleetPlayerData fleet)
    {
        if (fleet is not { IsMining: true, MiningData: { MiningSpeed: > 0 } mine })
            return null;

        var amounts = MissionManager.Instance.GetActiveMissions().Select(static mission => mission.ActiveObjective).Where(objective => IsDugAt(mine, objective))
            .Select(objective => AmountFor(mine, objective!)).Where(amount => amount > mine.AmountMined && amount <= mine.DockPointMetaData.CollectableResourceAmount).ToList();
        return amounts.Count == 0 ? null : new TimerDataContext(mine.StartTime, mine.StartTime.AddSeconds(Math.Ceiling(amounts.Min() / mine.MiningSpeed)));
    }

    /// <summary>What the player's fleets have aboard of it from where they are now.</summary>
    public static double AmountDug(IMissionObjective objective) => LocalPlayer.Fleets
        .Where(fleet => fleet is { CurrentState: FleetState.Mining, MiningData: { } mine } && IsDugAt(mine, objective)).Sum(static fleet => fleet.MiningData!.AmountMined);

    static bool IsDugAt(MiningSlot mine, IMissionObjective? objective) => objective is { Type: ObjectiveType.MineResources, Attributes.MineResourcesAttribues: { } wanted }
        && wanted.ResourceId == mine.ResourceId && (objective is MissionObjective { UseOverrides: true } || wanted.TargetNode == 0 || wanted.TargetNode == mine.ParentID);

    /// <summary>What counts already may lie in the hold, or have been brought home before.</summary>
    static double AmountFor(MiningSlot mine, IMissionObjective objective) => objective.Progress!.MaxValue - Math.Max(0, objective.CurrentCounterValue - mine.AmountMined);
}
