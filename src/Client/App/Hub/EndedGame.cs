using System;
using System.Linq;
using System.Reflection;

namespace Vantro.Client.Core;

/// <summary>What a session leaves behind when another one begins in the same process. One listener that stays holds its whole session.</summary>
static class EndedGame
{
    static readonly Lazy<FieldInfo[]> Holders = new(() => ClientCode.Types
        .Where(static type => !type.ContainsGenericParameters)
        .SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .Where(static field => !field.IsInitOnly && (field.FieldType.IsAssignableTo(typeof(INews)) || field.FieldType.IsAssignableTo(typeof(Delegate)) || IsCachedService(field.FieldType)))
        .ToArray());

    /// <summary>
    /// Takes the session's listeners from all static events, and its services from who has looked them up; the next one does both anew. Whoever lives as long as the
    /// program goes on listening, and so does a test.
    /// </summary>
    public static void Forget()
    {
        foreach (FieldInfo field in Holders.Value)
        {
            switch (field.GetValue(null))
            {
                case INews { Count: > 0 } news:
                    news.Forget(IsOfTheGame);
                    field.SetValue(null, news);
                    break;
                case Delegate all when !IsGiven(field, all) && Array.Exists(all.GetInvocationList(), IsOfTheGame):
                    field.SetValue(null, Delegate.Combine(Array.FindAll(all.GetInvocationList(), static one => !IsOfTheGame(one))));
                    break;
                case { } cached when IsCachedService(field.FieldType):
                    field.SetValue(null, Activator.CreateInstance(cached.GetType()));
                    break;
            }
        }
    }

    static bool IsCachedService(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(CachedService<>);

    /// <summary>No listener but what a property has from the beginning, as the way to the browser: a function that holds nothing.</summary>
    static bool IsGiven(FieldInfo field, Delegate function) => field.Name.StartsWith('<') && function.Target is not EngineObject
        && function.Target?.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic) is null or { Length: 0 };

    static bool IsOfTheGame(Delegate listener)
    {
        var type = listener.Target?.GetType() ?? listener.Method.DeclaringType!;
        return listener.Target is EngineObject || Array.IndexOf(ClientCode.Assemblies, type.Assembly) >= 0 && !LivesOn(type);
    }

    /// <summary>The one of its kind, which keeps itself and joins only once.</summary>
    static bool LivesOn(Type type) => type.GetProperty("Instance", BindingFlags.Static | BindingFlags.Public) != null
        && Array.Exists(type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly), field => field.FieldType.IsAssignableFrom(type));
}
