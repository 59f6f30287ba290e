using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>What became of each object and component of a copied tree.</summary>
/// <param name="count">So many there are.</param>
internal sealed class Copies(int count)
{
    // Copies by the numbers of their originals: a screen is a thousand of them, and looking into each takes as long as copying it.
    private readonly Dictionary<int, EngineObject> all = new(count);
    private readonly List<(Component From, Component To)> components = new(count);

    /// <summary>Parents before their children.</summary>
    public IReadOnlyList<(Component From, Component To)> Components => components;

    public T Of<T>(T original) where T : EngineObject => (T)all[original.InstanceId];

    /// <summary>What a copy refers to where its original has this. References out of the tree stay what they are.</summary>
    public static EngineObject? Follow(EngineObject? reference, Copies? copies) =>
        reference is null || copies is null ? reference : copies.all.GetValueOrDefault(reference.InstanceId, reference);

    public void Add(SceneObject from, SceneObject to) => all.Add(from.InstanceId, to);

    public void Add(Component from, Component to)
    {
        all.Add(from.InstanceId, to);
        components.Add((from, to));
    }
}
