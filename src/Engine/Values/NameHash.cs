using System;

namespace Vantro.Engine;

/// <summary>
/// The engine's one 32-bit hash of names: animator layers, parameters, states and tags, shader properties, asset ids and
/// sprites. The same on every machine and in every run. Zero stands for "no name".
/// </summary>
public static class NameHash
{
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

        return hash == 0 ? 1 : (int)hash;
    }
}
