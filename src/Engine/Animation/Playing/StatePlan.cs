using System;

namespace Vantro.Engine;

internal sealed class StatePlan
{
    public required AnimatorState Authored { get; init; }

    public int NameHash { get; init; }

    public int FullNameHash { get; init; }

    public int TagHash { get; init; }

    /// <summary>Seconds; 1 for a state without a clip, so that its time has a measure.</summary>
    public float Length { get; init; }

    /// <summary>The state's place among the layer's groups; -1 for none.</summary>
    public int Group { get; init; } = -1;

    public bool Loops { get; init; }

    public int SpeedParameter { get; init; } = -1;

    public int PlaceParameter { get; init; } = -1;

    /// <summary>Keys by slot; null where the state has no say.</summary>
    public AnimationKey[]?[] Tracks { get; set; } = [];

    public AnimationCall[] Calls { get; init; } = [];

    public TransitionPlan[] Ways { get; set; } = [];

    /// <summary>Whether time alone can still lead out of the state.</summary>
    public bool LeavesByTime => Array.Exists(Ways, static w => w.After >= 0);
}
