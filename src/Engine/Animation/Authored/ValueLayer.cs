/*
 * Makes a layer of a single state whose clip is sampled at the value of the float parameter, not
 * at elapsed time: with the parameter at 25, the tracks show what they hold at time 25.
 */
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>A number drives properties: the times of the keys are values of the parameter.</summary>
public sealed class ValueLayer : AnimatorLayer
{
    [Stored] public string Parameter = "";

    [Stored] public float Default;

    [Stored] public AnimationTrack[] Tracks = [];

    internal override string DefaultName => Parameter;

    internal override IEnumerable<AnimatorParameter> Parameters => [new(Parameter, AnimatorParameterKind.Float, Default)];

    internal override IReadOnlyList<AnimatorState> MakeStates()
    {
        var clip = new AnimationClip { Tracks = Tracks };
        clip.Length = clip.Duration;
        return [new() { Name = FullName, Clip = clip, PlaceParameter = Parameter }];
    }

    /// <summary>
    /// One state has nowhere to go.
    /// </summary>
    internal override IReadOnlyList<AnimatorTransition> MakeTransitions() => [];
}
