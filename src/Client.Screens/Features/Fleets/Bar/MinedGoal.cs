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

        var amounts = MissionManager.Instance.GetActiveMissions().Select(static mission => mission.ActiveObjective).OfType<MissionObjective>()
            .Where(objective => IsDugAt(mine, objective)).Select(objective => AmountFor(mine, objective))
            .Where(amount => amount > mine.AmountMined && amount <= mine.DockPointMetaData.CollectableResourceAmount).ToList();
        return amounts.Count == 0 ? null : new TimerDataContext(mine.StartTime, mine.StartTime.AddSeconds(Math.Ceiling(amounts.Min() / mine.MiningSpeed)));
    }

    /// <summary>What the player's fleets have dug of it since the server has counted, in whole units as there.</summary>
    public static double DugSinceCounted(MissionObjective objective) => LocalPlayer.Fleets
        .Where(fleet => fleet is { CurrentState: FleetState.Mining, MiningData: { } mine } && IsDugAt(mine, objective))
        .Sum(fleet => Math.Floor(fleet.MiningData!.AmountMined) - Math.Floor(fleet.MiningData.AmountMinedBy(objective.CountedAt)));

    static bool IsDugAt(MiningSlot mine, MissionObjective objective) => objective is { Type: ObjectiveType.MineResources, Attributes.MineResourcesAttribues: { } wanted }
        && wanted.ResourceId == mine.ResourceId && (objective.UseOverrides || wanted.TargetNode == 0 || wanted.TargetNode == mine.ParentID);

    /// <summary>What the server has counted lay in the hold at that time, or had been brought home before.</summary>
    static double AmountFor(MiningSlot mine, MissionObjective objective) =>
        objective.MaxValue - Math.Max(0, objective.CurrentCounterValue - Math.Floor(mine.AmountMinedBy(objective.CountedAt)));
}
