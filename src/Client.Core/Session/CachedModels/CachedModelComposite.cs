/*
 * Lets several models pass through a disk operation as if they were one. Flushing, reading, state
 * changes and locks go out to the models of both lists, while AddReference and GetAllDependencies
 * start from CachedModels alone.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>Models that go to the disk, or come from there, together.</summary>
public class CachedModelComposite : CachedModel<List<CachedModel>>, ICachedModelDependencies
{
    public CachedModelComposite()
    {
        Init(null);
        // Has to follow Init, which ends by setting InMemory.
        base.SetDiskState(CachedModelDiskState.OnDisk);
    }

    /// <summary>What the operation is about.</summary>
    public List<CachedModel> CachedModels { get; } = new();

    /// <summary>What is loaded with them.</summary>
    public HashSet<CachedModel> DependencyCachedModels { get; } = new();

    IEnumerable<CachedModel> All => CachedModels.Concat(DependencyCachedModels);

    public override List<CachedModel> ParseModel() => CachedModels;

    public IEnumerable<CachedModel> GetAllDependencies() => CachedModels.SelectMany(CachedModelIndex.GatherAllDependencies);

    public void ResolveDependencies()
    {
    }

    public override bool IsInstanceActive() => All.All(static model => model.IsInstanceActive());

    public override void FlushToDiskAsync()
    {
        ForAll(static model => model.FlushToDiskAsync());
        // Called through base, this changes only the composite's own state; the override would set
        // it on the models too.
        base.SetDiskState(CachedModelDiskState.OnDisk);
    }

    public override void ReadFromDiskAsync()
    {
        ForAll(static model => model.ReadFromDiskAsync());
        base.SetDiskState(CachedModelDiskState.InMemory);
    }

    public override void AddReference(object? objectReference) => CachedModels.ForEach(model => model.AddReference(objectReference));

    public override void SetDiskState(CachedModelDiskState state)
    {
        base.SetDiskState(state);
        ForAll(model => model.SetDiskState(state));
    }

    /// <summary>
    /// One busy model holds up the whole group; an empty group is free.
    /// </summary>
    public override bool IsFreeForDiskOp => All.All(static model => model.IsFreeForDiskOp);
    /// <summary>
    /// Goes through Each because a model's semaphore has one permit: waiting twice on a model in
    /// both lists would block forever.
    /// </summary>
    public override void LockForDiskOp() => Each(static model => model.LockForDiskOp());
    public override void UnlockForDiskOp() => Each(static model => model.UnlockForDiskOp());

    public override void OnDiskStateChange(CachedModelDiskState previousDiskState)
    {
        base.OnDiskStateChange(previousDiskState);
        ForAll(model => model.OnDiskStateChange(previousDiskState));
    }

    void ForAll(Action<CachedModel> action)
    {
        foreach (var model in All)
            action(model);
    }

    /// <summary>A model that is in both lists counts once.</summary>
    void Each(Action<CachedModel> action)
    {
        // Compares by reference because models are equal by Hashcode, which is -1 after
        // Init(null): two such models of one type would count as one, and the second would go
        // unlocked.
        foreach (var model in new HashSet<CachedModel>(All, ReferenceEqualityComparer.Instance))
            action(model);
    }
}
