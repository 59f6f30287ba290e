/*
 * Runs methods on an object's components by name, with at most one argument, which is converted
 * from text. Call goes through the components, Find looks up the method and remembers the result
 * by type and name, and Invoke converts and calls. A failure is logged for its component and the
 * others still get their call.
 */
using System;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Vantro.Engine;

/// <summary>Calls components' operations by name, as clips do.</summary>
internal static class ComponentCalls
{
    private static readonly ConcurrentDictionary<(Type, string), MethodInfo?> Known = new();

    /// <summary>Calls every component of the object that has the operation; false when none has it.</summary>
    public static bool Call(SceneObject target, string method, string argument)
    {
        var found = false;
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (Find(components[i].GetType(), method) is { } m)
            {
                // Set before the call: an operation that throws still counts as found.
                found = true;
                Invoke(components[i], m, argument);
            }
        }

        return found;
    }

    public static MethodInfo? Find(Type type, string method) => Known.GetOrAdd((type, method), static key =>
    {
        for (var t = key.Item1; t != typeof(Component) && t is not null; t = t.BaseType)
        {
            var all = t.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly);
            // Overloads with other parameters are passed over, and the search goes on in the base
            // type.
            if (Array.Find(all, m => m.Name == key.Item2 && IsCallable(m.GetParameters())) is { } found)
            {
                return found;
            }
        }

        return null;
    });

    private static bool IsCallable(ParameterInfo[] parameters) =>
        parameters.Length == 0 || parameters is [{ ParameterType: var p }] && (p.IsEnum || p == typeof(string) || p.IsPrimitive);

    private static void Invoke(Component component, MethodInfo method, string argument)
    {
        try
        {
            var type = method.GetParameters() is [var p] ? p.ParameterType : null;
            // Empty text gives a number or bool its default, such as 0, and stays "" for a string.
            // An enum needs a member's name or number.
            object?[] arguments = type is null ? []
                : type.IsEnum ? [Enum.Parse(type, argument)]
                : [argument.Length == 0 && type.IsValueType ? Activator.CreateInstance(type) : Convert.ChangeType(argument, type, CultureInfo.InvariantCulture)];
            // The flag lets the method's own exception reach the log without a
            // TargetInvocationException round it.
            method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        }
        catch (Exception e)
        {
            Log.Exception(e, component);
        }
    }
}
