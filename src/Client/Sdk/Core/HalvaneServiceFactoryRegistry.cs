using System;
using System.Collections.Generic;
using System.Threading;

namespace Halvane;

/// <summary>Knows how to empty all containers of services.</summary>
public static class HalvaneServiceFactoryRegistry
{
    static readonly Lock Gate = new();
    static readonly HashSet<Action> _containers = new();

    public static void Register(Action clear)
    {
        lock (Gate)
            _containers.Add(clear);
    }

    public static void ShutDownAll()
    {
        Action[] containers;
        lock (Gate)
            containers = [.. _containers];
        foreach (var clear in containers)
            clear();
    }
}
