using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Vantro.Engine;

/// <summary>A static method without parameters that runs before the first scene is loaded, lower orders first.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BeforeFirstSceneAttribute(int order) : Attribute
{
    public int Order { get; } = order;

    internal static IEnumerable<Action> Find(IEnumerable<Assembly> assemblies) => assemblies
        .SelectMany(static a => a.GetTypes())
        .SelectMany(static t => t.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .Select(static m => (Method: m, Mark: m.GetCustomAttribute<BeforeFirstSceneAttribute>()))
        .Where(static m => m.Mark is not null)
        .OrderBy(static m => m.Mark!.Order).ThenBy(static m => m.Method.DeclaringType!.FullName, StringComparer.Ordinal)
        .Select(static m => m.Method.CreateDelegate<Action>())
        .ToList();
}
