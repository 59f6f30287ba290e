using System;

namespace Vantro.Engine;

/// <summary>
/// The engine's one 32-bit hash of names: animator layers, parameters, states and tags, shader properties, asset ids and
/// sprites. The same on every machine and in every run, since the content build stores it.
/// </summary>
public static class NameHash
{
    /// <summary>Stands for "no name" where zero is taken; <see cref="Of"/> never answers it.</summary>
    public const int None = -1;

    /// <summary>FNV-1a over the text's code units; zero for the empty name.</summary>
    public static int Of(ReadOnlySpan<char> name)
    {
        if (name.IsEmpty)
        {
            return 0;
        }

        var hash = 2166136261u;
        foreach (var c in name)
        {
            hash = (hash ^ (byte)c) * 16777619u;
            hash = (hash ^ (byte)(c >> 8)) * 16777619u;
        }

        return (int)hash is None or 0 ? 1 : (int)hash;
    }
}
