using System;
using System.Linq;
using System.Reflection;
using Vantro.Engine;
using Vantro.OrvexServer.Events;

namespace Vantro.Client.Core;

/// <summary>
/// All events that live as long as the program. Whoever is destroyed leaves an event when somebody joins it the next time: one that is joined
/// seldom would hold a closed screen until then.
/// </summary>
static class StaticEvents
{
    static readonly Lazy<FieldInfo[]> Fields = new(static () => ClientCode.Types
        .Where(static type => !type.ContainsGenericParameters)
        .SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .Where(static field => !field.IsInitOnly && (field.FieldType.IsAssignableTo(typeof(INews)) || field.FieldType.IsAssignableTo(typeof(Delegate))))
        .ToArray());

    public static FieldInfo[] All => Fields.Value;

    /// <summary>Looks for the events, which takes a moment. Nobody is forgotten before.</summary>
    public static void Find() => _ = Fields.Value;

    public static void ForgetDestroyed()
    {
        if (!Fields.IsValueCreated)
            return;

        foreach (var field in Fields.Value)
        {
            if (field.GetValue(null) is INews { Count: > 0 } news)
                news.Forget(static listener => listener.Target is EngineObject { IsDestroyed: true });
        }
    }
}
