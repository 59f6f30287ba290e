using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine;

/// <summary>
/// Shows and hides: "Hidden", "Show", "Visible", "Hide". Hidden elements are transparent and don't take touches; what is on its way there takes them, and does nothing.
/// </summary>
public sealed class VisibilityLayer : AnimatorLayer
{
    private static readonly AnimationKey Still = new(0, 0);
    private static readonly AnimationKey Leaving = new(0, 1);

    /// <summary>Stands with a dot before the names of the layer and its parameters, for a second one in the same animator.</summary>
    [Stored] public string Id = "";

    /// <summary>Path of what is shown and hidden, below the animator's object.</summary>
    [Stored] public string Target = "";

    [Stored] public bool StartsVisible;

    /// <summary>A trigger that ends the way in at once; empty for none.</summary>
    [Stored] public string Skip = "";

    /// <summary>The motions by entry and exit point; points beyond the last one take the first.</summary>
    [Stored] public VisibilityMotion[] Motions = [new()];

    internal override string DefaultName => Named("Visibility");

    internal override IEnumerable<AnimatorParameter> Parameters =>
    [
        new(Named("ShowTrigger"), AnimatorParameterKind.Trigger),
        new(Named("HideTrigger"), AnimatorParameterKind.Trigger),
        new(Named("EntryPoint"), AnimatorParameterKind.Int),
        new(Named("ExitPoint"), AnimatorParameterKind.Int),
        new(Named("Instant"), AnimatorParameterKind.Bool),
        new(Named("ShowSpeed"), AnimatorParameterKind.Float, 1),
        new(Named("HideSpeed"), AnimatorParameterKind.Float, 1),
        new(Named("VisibilityState"), AnimatorParameterKind.Int),
        .. Skip.Length > 0 ? [new AnimatorParameter(Skip, AnimatorParameterKind.Trigger)] : Array.Empty<AnimatorParameter>(),
    ];

    internal override IReadOnlyList<AnimatorState> MakeStates()
    {
        var hidden = new AnimatorState { Name = "Hidden", Clip = new() { Tracks = [Track("opacity", Still), Track("touchable", Still)] } };
        var visible = new AnimatorState { Name = "Visible" };
        List<AnimatorState> states = StartsVisible ? [visible, hidden] : [hidden, visible];
        for (var i = 0; i < Motions.Length; i++)
        {
            var m = Motions[i];
            var away = m.Away().ToList();
            states.Add(new()
            {
                Name = $"Show{i}", Tag = "Show", SpeedParameter = Named("ShowSpeed"), HasHeadStart = m.Show is null, Listeners = Sound(m.ShowSound),
                Clip = m.Show ?? new()
                {
                    Length = m.Time,
                    Tracks = [.. away.Select(a => Track(a.Property, new AnimationKey(0, a.Value), new AnimationKey(m.Time, AnimationValue.Home, Ease.OutQuint)))],
                },
            });
            states.Add(new()
            {
                Name = $"Hide{i}", Tag = "Hide", SpeedParameter = Named("HideSpeed"), Listeners = Sound(m.HideSound),
                Clip = m.Hide ?? new()
                {
                    Length = m.HideTime,
                    Tracks = [Track("leaves", Leaving), .. away.Select(a => Track(a.Property, new AnimationKey(m.HideTime, a.Value, Ease.InQuad)))],
                },
            });
        }

        return states;
    }

    internal override IReadOnlyList<AnimatorTransition> MakeTransitions() =>
    [
        .. Skip.Length > 0 ? [new AnimatorTransition { From = "Show", To = "Visible", When = [new(Skip)] }] : Array.Empty<AnimatorTransition>(),
        .. Ways("Hidden", "Show", "Visible", "EntryPoint"), .. Ways("Visible", "Hide", "Hidden", "ExitPoint"),
    ];

    private IEnumerable<AnimatorTransition> Ways(string start, string way, string end, string point)
    {
        var trigger = new AnimatorCondition(Named(way + "Trigger"));
        var opposite = way == "Show" ? "Hide" : "Show";
        foreach (var from in new[] { start, opposite, way })
        {
            yield return new() { From = from, To = end, When = [new(Named("Instant")), trigger] };
        }

        yield return new() { From = way, To = end, After = 1 };
        for (var i = Motions.Length - 1; i >= 0; i--)
        {
            AnimatorCondition[] when = i > 0 ? [new(Named(point), AnimatorTest.Equal, i), trigger] : [trigger];
            yield return new() { From = start, To = way + i, When = when };
            // Turned round half-way, it goes on from where it is. Hiding does so anyway: its tracks have no key at the start.
            yield return new() { From = opposite, To = way + i, When = when, Blend = way == "Show" ? Motions[i].HideTime : 0 };
        }
    }

    private static AnimatorStateListener[] Sound(string name) => name.Length > 0 ? [new SoundOnEntry { EventName = name }] : [];

    private AnimationTrack Track(string property, params AnimationKey[] keys) => new(Target, property, keys);

    private string Named(string name) => Id.Length > 0 ? $"{Id}.{name}" : name;
}
