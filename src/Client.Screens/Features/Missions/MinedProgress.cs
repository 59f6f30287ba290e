using System;

namespace Vantro.Orvex.Missions;

/// <summary>How much of what a mission asks for is dug by now. Fleets dig all the time, and the server tells of it only now and then.</summary>
public sealed class MinedProgress : ProgressData
{
    /// <summary>Seconds between two looks into the holds.</summary>
    const double Pause = 0.5;

    IMissionObjective? _goal;
    double _nextLook;

    public static bool IsFor(IMissionElement step) => step is IMissionObjective { Type: ObjectiveType.MineResources, Progress: not null };

    public MinedProgress Of(IMissionObjective goal)
    {
        _goal = goal;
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
        var told = _goal!.Progress!;
        _nextLook = Clock.UnscaledTime + Pause;
        (MaxValue, CurrentValue) = (told.MaxValue, Math.Min(told.MaxValue, Math.Max(told.CurrentValue, Math.Floor(MinedGoal.AmountDug(_goal)))));
    }
}
