using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine;

/// <summary>An authored animator with its names resolved, made once for all that play it.</summary>
internal sealed class AnimatorPlan
{
    private readonly Dictionary<int, int> parameterPlaces = [];
    private readonly List<AnimatorParameter> parameters = [];
    private readonly List<(string Target, string Property)> slots = [];
    private readonly List<string> faults = [];

    public AnimatorPlan(AnimatorParameter[] declared, AnimatorLayer[] layers)
    {
        foreach (var p in declared.Concat(layers.SelectMany(static l => l.Parameters)))
        {
            Declare(p);
        }

        Layers = Array.ConvertAll(layers, l => new LayerPlan(l, this));
        Drives = new bool[parameters.Count];
        foreach (var place in Layers.SelectMany(static l => l.UsedParameters))
        {
            Drives[place] = true;
        }

        foreach (var twice in Layers.GroupBy(static l => l.NameHash).Where(static g => g.Count() > 1))
        {
            faults.Add($"Two layers have the name '{twice.First().Name}'.");
        }
    }

    public IReadOnlyList<AnimatorParameter> Parameters => parameters;

    public LayerPlan[] Layers { get; }

    /// <summary>Whether a layer depends on a parameter, by its number.</summary>
    public bool[] Drives { get; }

    /// <summary>The animated properties, each once, whatever number of layers have a say in it.</summary>
    public IReadOnlyList<(string Target, string Property)> Slots => slots;

    public IReadOnlyList<string> Faults => faults;

    /// <summary>The place of the parameter, or -1.</summary>
    public int PlaceOf(int hash) => parameterPlaces.GetValueOrDefault(hash, -1);

    /// <summary>Finds it as <see cref="PlaceOf"/> does; an unknown name becomes a parameter of that kind.</summary>
    public int Use(string name, AnimatorParameterKind kind)
    {
        var known = PlaceOf(NameHash.Of(name));
        return known >= 0 ? known : Declare(new AnimatorParameter(name, kind));
    }

    public int SlotOf(string target, string property)
    {
        var at = slots.IndexOf((target, property));
        if (at < 0)
        {
            at = slots.Count;
            slots.Add((target, property));
        }

        return at;
    }

    public void Report(string fault) => faults.Add(fault);

    /// <summary>The first declaration of a name wins, so that an animator can overrule its layers' defaults.</summary>
    private int Declare(AnimatorParameter p)
    {
        if (p.Name.Length == 0)
        {
            faults.Add("A parameter has no name.");
        }

        if (parameterPlaces.TryGetValue(p.Hash, out var place))
        {
            return place;
        }

        parameterPlaces.Add(p.Hash, parameters.Count);
        parameters.Add(p);
        return parameters.Count - 1;
    }
}
