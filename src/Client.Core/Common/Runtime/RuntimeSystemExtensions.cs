using System;

namespace Vantro.Client.Core;

public static class RuntimeSystemExtensions
{
    /// <summary>Whether the system has a step of its own under this name, so that groups can pass over the others.</summary>
    public static bool CheckMethodOverriden(this RuntimeSystem runtimeSystem, string methodName) =>
        runtimeSystem.GetType().GetMethod(methodName, Type.EmptyTypes)!.DeclaringType != typeof(RuntimeSystem);
}
