using System;

namespace Vantro.OrvexServer.Models;

public interface ICachedModelKey
{
    /// <summary>Reads the key out of the bytes.</summary>
    void InitModelKeys();
}

public interface ICachedModelKey<TKey> : ICachedModelKey, IEquatable<TKey>, IEquatable<ICachedModelKey<TKey>>
{
    TKey Key { get; }
}
