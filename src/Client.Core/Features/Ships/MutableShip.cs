using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>A ship that the player refits in the drydock: changes are tried out first, then kept or dropped.</summary>
public class MutableShip : BaseShip
{
    public const long EmptySlot = ComponentLayout.EmptySlot;

    readonly Action<BaseShip>? _resolveSpecs;
    readonly Dictionary<int, long> _tempComponents = new();
    List<long> _components = [];
    List<long> _originalComponents = [];

    /// <param name="resolveSpecs">Finds the specs of what is mounted, after each change.</param>
    public MutableShip(long hullId, Action<BaseShip> resolveSpecs) => (HullId, _resolveSpecs) = (hullId, resolveSpecs);

    public MutableShip(HullSpec hull) => (HullId, Hull) = (hull.Id, hull);

    /// <summary>The parts that are mounted or tried out.</summary>
    public override IList<long> ComponentIds
    {
        get => _components.Select((id, slot) => _tempComponents.GetValueOrDefault(slot, id)).ToList();
        set => (_components, _originalComponents) = ([.. value], [.. value]);
    }

    /// <summary>What it had when the player began.</summary>
    public List<long> OriginalComponentIds { get => _originalComponents; set => _originalComponents = [.. value]; }

    /// <summary>Something is being tried out.</summary>
    public bool Dirty { get; private set; }

    /// <summary>What was kept and differs from the beginning; -1 for all other slots.</summary>
    public List<long> AlteredComponents =>
        _components.Select((id, slot) => slot < _originalComponents.Count && _originalComponents[slot] == id ? EmptySlot : id).ToList();

    public void SetComponent(int index, long componentId)
    {
        Dirty = true;
        _tempComponents[index] = componentId;
        ResolveSpecs();
    }

    /// <summary>Back to what the slot held at the beginning.</summary>
    public void RemoveComponent(int index) => SetComponent(index, _originalComponents[index]);

    public void Commit()
    {
        foreach (var (slot, componentId) in _tempComponents)
            _components[slot] = componentId;
        Reset();
    }

    public void Reset()
    {
        _tempComponents.Clear();
        ResolveSpecs();
        Dirty = false;
    }

    void ResolveSpecs() => _resolveSpecs?.Invoke(this);
}
