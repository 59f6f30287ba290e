using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Threading;

namespace Vantro.Engine;

/// <summary>Compiles the code of components on a thread of its own, so that the first screen with them needn't wait for it.</summary>
public static class CodeAhead
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly HashSet<Type> Known = [];
    private static readonly BlockingCollection<Type> Waiting = [];

    /// <summary>Of all components of a template.</summary>
    public static void Compile(SceneObject template)
    {
        if (Known.Count == 0)
        {
            new Thread(Work) { Name = "code ahead", IsBackground = true, Priority = ThreadPriority.Lowest }.Start();
        }

        foreach (var component in template.GetComponentsInChildren<Component>(includeInactive: true))
        {
            for (var type = component.GetType(); type is not null && type != typeof(object) && Known.Add(type); type = type.BaseType)
            {
                Waiting.Add(type);
            }
        }
    }

    private static void Work()
    {
        foreach (var type in Waiting.GetConsumingEnumerable())
        {
            // What the compiler made of lambdas and routines lies inside.
            foreach (var one in type.GetNestedTypes(BindingFlags.NonPublic).Prepend(type))
            {
                foreach (var method in one.GetMethods(Own).Cast<MethodBase>().Concat(one.GetConstructors(Own)))
                {
                    Compile(method, type);
                }
            }
        }
    }

    private static void Compile(MethodBase method, Type type)
    {
        if (method.IsAbstract || method.ContainsGenericParameters)
        {
            return;
        }

        try
        {
            if (type.IsGenericType)
            {
                RuntimeHelpers.PrepareMethod(method.MethodHandle, [.. type.GetGenericArguments().Select(static argument => argument.TypeHandle)]);
            }
            else
            {
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
        }
        catch (Exception)
        {
            // Who calls it will be told.
        }
    }
}
