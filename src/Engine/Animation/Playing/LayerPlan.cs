/*
 * Resolves an authored layer's names to numbers, so that a LayerRun can play it by index. The
 * constructor works in a fixed order: groups before states, which look their group up, and states
 * before ways, which look up their target. Names that lead nowhere are reported to the
 * AnimatorPlan, which also hands out the numbers of slots and parameters. Playback keeps its own
 * state in LayerRun and only reads from here.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine;

internal sealed class LayerPlan
{
    private readonly HashSet<int> usedParameters = [];

    public LayerPlan(AnimatorLayer layer, AnimatorPlan plan)
    {
        Name = layer.FullName;
        NameHash = Vantro.Engine.NameHash.Of(Name);
        Weight = layer.Weight;
        var authored = layer.MakeStates();
        if (authored.Count == 0)
        {
            plan.Report($"The layer '{Name}' has no states.");
            // An empty state stands in, since a run starts at States[0].
            authored = [new AnimatorState()];
        }

        Groups = [.. layer.StateGroups];
        States = authored.Select(s => PlanState(s, plan)).ToArray();
        foreach (var state in authored.Where((s, i) => s.Group.Length > 0 && States[i].Group < 0))
        {
            plan.Report($"The layer '{Name}' has no group '{state.Group}' for the state '{state.Name}'.");
        }

        // Slot numbers count across the whole animator, but a state's Tracks go by position in
        // this layer's Slots: with Slots 4 and 7, Tracks[1] belongs to slot 7.
        var tracks = authored.Select(s => (s.Clip?.Tracks ?? []).Select(t => (Slot: plan.SlotOf(t.Target, t.Property), t.Keys)).ToArray()).ToArray();
        Slots = tracks.SelectMany(static t => t).Select(static t => t.Slot).Distinct().ToArray();
        for (var i = 0; i < States.Length; i++)
        {
            States[i].Tracks = new AnimationKey[Slots.Length][];
            // A track without keys leaves null, which means "no say"; sampling needs at least one
            // key.
            foreach (var (slot, keys) in tracks[i].Where(static t => t.Keys.Length > 0))
            {
                States[i].Tracks[Array.IndexOf(Slots, slot)] = keys;
            }
        }

        var ways = layer.MakeTransitions();
        for (var i = 0; i < States.Length; i++)
        {
            // Order matters, as a run takes the first way that holds: ways from this state or its
            // tag go before those from anywhere. The latter skip the state they lead to unless
            // they restart it, or a lasting condition would enter it again at each step.
            States[i].Ways = ways.Where(w => w.From.Length > 0 && (w.From == authored[i].Name || w.From == authored[i].Tag))
                .Concat(ways.Where(w => w.From.Length == 0 && (w.Restarts || w.To != authored[i].Name)))
                .Select(w => PlanWay(w, plan)).Where(static w => w.To >= 0).ToArray();
        }

        foreach (var way in ways.Where(w => w.From.Length > 0 && !authored.Any(s => s.Name == w.From || s.Tag == w.From)))
        {
            plan.Report($"The layer '{Name}' has no state '{way.From}' to leave.");
        }
    }

    public string Name { get; }

    public int NameHash { get; }

    public float Weight { get; }

    public AnimatorGroup[] Groups { get; }

    public StatePlan[] States { get; }

    /// <summary>The animator's slots that this layer has a say in.</summary>
    public int[] Slots { get; }

    public IReadOnlyCollection<int> UsedParameters => usedParameters;

    private StatePlan PlanState(AnimatorState s, AnimatorPlan plan)
    {
        // A clip without duration counts as 1 long, because times are divided by the length.
        var duration = s.Clip?.Duration ?? 0;
        return new()
        {
            Authored = s,
            Group = Array.FindIndex(Groups, g => g.Name == s.Group),
            NameHash = Vantro.Engine.NameHash.Of(s.Name),
            FullNameHash = Vantro.Engine.NameHash.Of($"{Name}.{s.Name}"),
            TagHash = Vantro.Engine.NameHash.Of(s.Tag),
            Length = duration > 0 ? duration : 1,
            Loops = s.Clip is { Loop: true },
            Calls = s.Clip?.Calls ?? [],
            SpeedParameter = Use(s.SpeedParameter, AnimatorParameterKind.Float, plan),
            PlaceParameter = Use(s.PlaceParameter, AnimatorParameterKind.Float, plan),
        };
    }

    private TransitionPlan PlanWay(AnimatorTransition way, AnimatorPlan plan)
    {
        var to = Array.FindIndex(States, s => s.Authored.Name == way.To);
        if (to < 0)
        {
            plan.Report($"The layer '{Name}' has no state '{way.To}' to go to.");
        }

        return new(to, Array.ConvertAll(way.When, c => (c, Use(c.Parameter, c.Kind, plan))), way.After, way.Blend, way.BlendAfter);
    }

    private int Use(string parameter, AnimatorParameterKind kind, AnimatorPlan plan)
    {
        if (parameter.Length == 0)
        {
            return -1;
        }

        // May add a parameter to the plan, so the animator can size its arrays only after its
        // layers are made.
        var place = plan.Use(parameter, kind);
        usedParameters.Add(place);
        return place;
    }
}
