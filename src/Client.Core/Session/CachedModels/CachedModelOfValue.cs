using System;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>A model with a parsed value, which lives only as long as somebody holds it.</summary>
public abstract class CachedModel<TValue> : CachedModel, ICachedModelValue<TValue> where TValue : class
{
    const string NotFetched = "Must be fetched before use.";

    readonly WeakReference<TValue?> _value = new(null);
    Action<TValue>? OnLoaded;
    bool _referencesResolved;

    public abstract TValue ParseModel();

    /// <summary>Loads the model and all that it depends on.</summary>
    /// <param name="objectReference">As long as it lives, the model stays in memory.</param>
    /// <param name="onComplete">Called in a later frame, also when everything is there already.</param>
    public void Fetch(object? objectReference, Action<TValue>? onComplete)
    {
        OnLoaded += onComplete;
        CachedModelIndex.FetchModel(this, objectReference);
    }

    public virtual TValue GetModelInstance(bool withReferences)
    {
        var dependent = withReferences ? this as ICachedModelDependencies : null;
        if (CachedModelDiskState == CachedModelDiskState.OnDisk
            || dependent?.GetAllDependencies().Any(static other => other.CachedModelDiskState == CachedModelDiskState.OnDisk) == true)
            throw new CachedModelException(NotFetched);

        if (!_value.TryGetTarget(out var value))
        {
            _value.SetTarget(value = ParseModel());
            _referencesResolved = false;
        }

        if (withReferences && !_referencesResolved)
        {
            _referencesResolved = true;
            dependent?.ResolveDependencies();
        }

        return value;
    }

    public override bool IsInstanceActive() => _value.TryGetTarget(out _);

    public override void FlushToDiskAsync()
    {
        if (CachedModelDiskState != CachedModelDiskState.InMemory)
            return;

        CachedModelIndex.WriteToDisk<TValue>(Hashcode, Bytes ?? throw new CachedModelException("There is nothing to write."));
        SetDiskState(CachedModelDiskState.OnDisk);
    }

    public override void ReadFromDiskAsync()
    {
        if (CachedModelDiskState != CachedModelDiskState.OnDisk)
            return;

        Bytes = CachedModelIndex.ReadFromDisk<TValue>(Hashcode);
        SetDiskState(CachedModelDiskState.InMemory);
    }

    public override void OnDiskStateChange(CachedModelDiskState previousDiskState)
    {
        base.OnDiskStateChange(previousDiskState);
        if (CachedModelDiskState == previousDiskState || CachedModelDiskState != CachedModelDiskState.InMemory || OnLoaded is not { } loaded)
            return;

        // Whoever fetches again in the callback waits for the next completion.
        OnLoaded = null;
        loaded(GetModelInstance(true));
    }
}
