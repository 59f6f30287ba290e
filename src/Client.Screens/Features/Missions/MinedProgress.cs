using System;

namespace Vantro.Orvex.Missions;

/// <summary>How much of what a mission asks for is dug by now. Fleets dig all the time, and the server tells of it only now and then.</summary>
public sealed class MinedProgress : ProgressData
{
    /// <summary>Seconds between two looks into the holds.</summary>
    const double Pause = 0.5;

    MissionObjective? _goal;
    double _nextLook;

    public static bool IsFor(IMissionElement step) => step is MissionObjective { Type: ObjectiveType.MineResources };

    public MinedProgress Of(IMissionElement goal)
    {
        _goal = (MissionObjective)goal;
        LookIntoHolds();
        return this;
    }

    /// <summary>Once a frame, while somebody sees it.</summary>
    public void Update()
    {
        if (Clock.UnscaledTime < _nextLook || _goal is not { State: ObjectiveState.Active })
            return;
        LookIntoHolds();
        Tick();
    }

    void LookIntoHolds()
    {
        _nextLook = Clock.UnscaledTime + Pause;
        (MaxValue, CurrentValue) = (_goal!.MaxValue, Math.Min(_goal.MaxValue, _goal.CurrentValue + MinedGoal.DugSinceCounted(_goal)));
    }
}
