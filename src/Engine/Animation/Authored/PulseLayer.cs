using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>A trigger plays a short clip (state and tag "Play"), then the layer is "Idle" again. A new trigger starts it anew.</summary>
public sealed class PulseLayer : AnimatorLayer
{
    [Stored] public string Trigger = "";

    [Stored] public AnimationClip Clip = new();

    internal override string DefaultName => Trigger;

    internal override IEnumerable<AnimatorParameter> Parameters => [new(Trigger, AnimatorParameterKind.Trigger)];

    internal override IReadOnlyList<AnimatorState> MakeStates() =>
        [new() { Name = "Idle", Tag = "Idle" }, new() { Name = "Play", Tag = "Play", Clip = Clip }];

    internal override IReadOnlyList<AnimatorTransition> MakeTransitions() =>
    [
        new() { To = "Play", When = [new(Trigger)], Restarts = true },
        new() { From = "Play", To = "Idle", After = 1 },
    ];
}
