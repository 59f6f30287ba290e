using System;
using System.Collections.Generic;
using System.Reflection;

namespace Vantro.Client.Core;

/// <summary>
/// For rows to which every feature may add, since they are found by their type or file, such as badges, news and links: one that fails costs
/// itself only, and the log names it and what it failed at.
/// </summary>
public static class OneByOne
{
    /// <summary>Makes one of each type that can be made.</summary>
    public static List<T> Make<T>(IEnumerable<Type> types)
    {
        var made = new List<T>();
        Do(types, "while it was made", type => made.Add((T)Activator.CreateInstance(type)!));
        return made;
    }

    /// <param name="all">Types, properties, objects or methods.</param>
    /// <param name="when">Ends the sentence "LoyaltyPipManager failed".</param>
    /// <param name="step">What each is made to do.</param>
    public static void Do<T>(IEnumerable<T> all, string when, Action<T> step) where T : notnull
    {
        foreach (var one in all)
            Try(one, when, step);
    }

    public static void Try<T>(T one, string when, Action<T> step) where T : notnull
    {
        try
        {
            step(one);
        }
        catch (Exception exception)
        {
            var fault = exception is TargetInvocationException { InnerException: { } inner } ? inner : exception;
            Debug.LogErrorFormat("{0} failed {1}: {2}", NameOf(one), when, fault);
        }
    }

    static string NameOf(object one) => one switch
    {
        MemberInfo member => member.Name,
        Delegate method => OwnerOf(method).Name,
        EngineObject { Name.Length: > 0 } named => $"{named.GetType().Name} \"{named.Name}\"",
        _ => one.GetType().Name
    };

    /// <summary>The compiler puts what is written in place into classes of its own, whose names nobody knows.</summary>
    static Type OwnerOf(Delegate method)
    {
        var owner = method.Method.DeclaringType!;
        while (owner.Name.StartsWith('<') && owner.DeclaringType is { } outer)
            owner = outer;
        return owner;
    }
}
