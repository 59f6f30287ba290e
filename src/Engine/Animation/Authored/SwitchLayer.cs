using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Engine;

/// <summary>An int or bool picks a set of property values. Values without a case show the template as it is.</summary>
public sealed class SwitchLayer : AnimatorLayer
{
    /// <summary>Seconds. Whoever opens a screen hasn't read yet what was there for less, and needn't wait while it fades away.</summary>
    private const float Glimpse = 0.12f;

    [Stored] public string Parameter = "";

    /// <summary>Whose members <see cref="Default"/> and the cases are in a file, such as <c>Rarity</c> or <c>Dock.State</c>; numbers when empty, or with "- why" for a reader.</summary>
    [Stored] public string Enum = "";

    [Stored] public bool IsBool;

    /// <summary>The value at the start.</summary>
    [Stored] public float Default;

    /// <summary>Seconds from one set to the next.</summary>
    [Stored] public float Blend;

    [Stored] public SwitchCase[] Cases = [];

    internal override string DefaultName => Parameter;

    internal override IEnumerable<AnimatorParameter> Parameters =>
        [new(Parameter, IsBool ? AnimatorParameterKind.Bool : AnimatorParameterKind.Int, Default)];

    internal override IReadOnlyList<AnimatorState> MakeStates()
    {
        // The start state stands first; "Else" serves the values without a case.
        var states = Cases.Select(static c => new AnimatorState { Name = NameOf(c), Tag = c.Tag, Clip = ClipOf(c) })
            .Append(new AnimatorState { Name = "Else" }).ToList();
        var first = Array.FindIndex(Cases, c => c.Value == Default);
        var start = states[first < 0 ? ^1 : first];
        states.Remove(start);
        states.Insert(0, start);
        return states;
    }

    internal override IReadOnlyList<AnimatorTransition> MakeTransitions() =>
    [
        .. Cases.Select(c => new AnimatorTransition { To = NameOf(c), When = [new(Parameter, AnimatorTest.Equal, c.Value)], Blend = Blend, BlendAfter = Glimpse }),
        new() { To = "Else", When = [.. Cases.Select(c => new AnimatorCondition(Parameter, AnimatorTest.NotEqual, c.Value))], Blend = Blend, BlendAfter = Glimpse },
    ];

    private static string NameOf(SwitchCase c) => c.Name.Length > 0 ? c.Name : c.Value.ToString(CultureInfo.InvariantCulture);

    private static AnimationClip ClipOf(SwitchCase c) => new()
    {
        Tracks = Array.ConvertAll(c.Settings, static s => new AnimationTrack(s.Target, s.Property, new AnimationKey(0, s.Value))),
    };
}
