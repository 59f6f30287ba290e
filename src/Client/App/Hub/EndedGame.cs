using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vantro.Client.Core;

/// <summary>What a game leaves behind when another one begins in the same process, as in tests. One listener that stays holds its whole game.</summary>
static class EndedGame
{
    static readonly Lazy<FieldInfo[]> Events = new(() => ClientCode.Types
        .Where(static type => !type.ContainsGenericParameters)
        .SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .Where(static field => !field.IsInitOnly && (field.FieldType.IsAssignableTo(typeof(INews)) || field.FieldType.IsAssignableTo(typeof(Delegate))))
        .ToArray());

    static readonly Dictionary<Type, bool> Leaving = new();

    /// <summary>Takes its objects from all static events. Whoever lives as long as the program goes on listening, and so does the test itself.</summary>
    public static void ForgetListeners()
    {
        foreach (FieldInfo field in Events.Value)
        {
            switch (field.GetValue(null))
            {
                case INews { Count: > 0 } news:
                    news.Forget(IsOfTheGame);
                    field.SetValue(null, news);
                    break;
                case Delegate all when Array.Exists(all.GetInvocationList(), IsOfTheGame):
                    field.SetValue(null, Delegate.Combine(Array.FindAll(all.GetInvocationList(), static one => !IsOfTheGame(one))));
                    break;
            }
        }
    }

    static bool IsOfTheGame(Delegate listener)
    {
        if (listener.Target is not { } target)
            return false;
        Type type = target.GetType();
        return Leaving.TryGetValue(type, out bool isLeaving) ? isLeaving : Leaving[type] = target is EngineObject || Array.IndexOf(ClientCode.Assemblies, type.Assembly) >= 0 && !LivesOn(type);
    }

    /// <summary>The one of its kind, or what the compiler makes of lambdas that hold nothing.</summary>
    static bool LivesOn(Type type) =>
        type.GetProperty("Instance", BindingFlags.Static | BindingFlags.Public) != null ||
        type.IsDefined(typeof(CompilerGeneratedAttribute)) && type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Length == 0;
}
