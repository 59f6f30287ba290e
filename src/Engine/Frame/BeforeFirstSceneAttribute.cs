using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Vantro.Engine;

/// <summary>A static method without parameters that runs before the first scene is loaded, lower orders first.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BeforeFirstSceneAttribute(int order) : Attribute
{
    public int Order { get; } = order;

    private static readonly ConcurrentDictionary<Assembly, List<(int Order, MethodInfo Method)>> Found = new();

    internal static IEnumerable<Action> Find(IEnumerable<Assembly> assemblies) => assemblies
        .SelectMany(static a => Found.GetOrAdd(a, FindIn))
        .OrderBy(static hook => hook.Order).ThenBy(static hook => hook.Method.DeclaringType!.FullName, StringComparer.Ordinal)
        .Select(static hook => hook.Method.CreateDelegate<Action>())
        .ToList();

    private static List<(int Order, MethodInfo Method)> FindIn(Assembly assembly) => assembly.GetTypes()
        .SelectMany(static t => t.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .Select(static m => (Method: m, Mark: m.GetCustomAttribute<BeforeFirstSceneAttribute>()))
        .Where(static m => m.Mark is not null)
        .Select(static m => (m.Mark!.Order, m.Method))
        .ToList();
}
