namespace Vantro.OrvexServer.Models;

/// <summary>A model that is found by its key.</summary>
public abstract class CachedModel<TKey, TValue> : CachedModel<TValue>, ICachedModelKey<TKey> where TKey : notnull where TValue : class
{
    public TKey Key { get; protected set; } = default!;

    public abstract bool Equals(TKey? other);
    public bool Equals(ICachedModelKey<TKey>? other) => other != null && Equals(other.Key);
    public abstract void InitModelKeys();
    public override int GetHashCode() => Key.GetHashCode();
}
