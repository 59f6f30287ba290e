using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vantro.Client.Tools;

/// <summary>
/// Finds who still holds destroyed objects: it goes from the static fields of the game through all that they lead to, until it meets one. Each is
/// told once, by the first way that leads there. It takes some seconds.
/// </summary>
public sealed class Holders
{
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Steps that are told of a way, from its beginning and from its end.</summary>
    const int ToldFirst = 6;
    const int ToldLast = 8;

    readonly Dictionary<Type, FieldInfo[]> _fields = [];
    readonly HashSet<object> _seen = new(ReferenceEqualityComparer.Instance);
    readonly HashSet<Type> _closed = [];
    readonly Queue<Step> _next = new();
    readonly Dictionary<string, int> _found = [];

    readonly Predicate<object> _isWanted;

    Holders(Predicate<object> isWanted) => _isWanted = isWanted;

    /// <summary>The ways, and how many destroyed objects each of them leads to, the most first.</summary>
    public static List<KeyValuePair<string, int>> Find() => Find(static o => o is EngineObject { IsDestroyed: true });

    /// <inheritdoc cref="Find()"/>
    /// <param name="isWanted">Whether the object is one that nobody should hold any more.</param>
    public static List<KeyValuePair<string, int>> Find(Predicate<object> isWanted)
    {
        var search = new Holders(isWanted);
        foreach (var type in ClientCode.Assemblies.Append(typeof(EngineObject).Assembly).Distinct().SelectMany(static assembly => assembly.GetTypes())
            .Where(static type => !type.ContainsGenericParameters))
            search.Begin(type);
        while (search._next.TryDequeue(out var step))
            search.Follow(step);
        return search._found.OrderByDescending(static way => way.Value).ToList();
    }

    void Begin(Type type)
    {
        foreach (var field in type.GetFields(Own | BindingFlags.Static).Where(static field => !field.IsLiteral && MayHold(field.FieldType)))
        {
            try
            {
                Meet(field.GetValue(null), null, $"{type.Name}.{field.Name}");
            }
            catch (TargetInvocationException)
            {
                // A class that can't be made holds nothing.
            }
            catch (TypeInitializationException)
            {
            }
        }
    }

    void Meet(object? o, Step? from, string name)
    {
        if (o is null or string or Type or MemberInfo or Assembly or Pointer || !o.GetType().IsValueType && !_seen.Add(o))
            return;

        var step = new Step(o, from, name);
        if (!_isWanted(o))
        {
            _next.Enqueue(step);
            return;
        }

        var way = step.Tell();
        _found[way] = _found.GetValueOrDefault(way) + 1;
    }

    void Follow(Step step)
    {
        if (step.Object is Array array)
        {
            if (MayHold(array.GetType().GetElementType()!))
                foreach (var item in array)
                    Meet(item, step, "[]");
            return;
        }

        for (var type = step.Object.GetType(); type != null && type != typeof(object); type = type.BaseType)
        {
            // Only now it is known that there is such a kind.
            if (type.IsGenericType && _closed.Add(type))
                Begin(type);
            foreach (var field in FieldsOf(type))
                Meet(field.GetValue(step.Object), step, field.Name);
        }
    }

    FieldInfo[] FieldsOf(Type type) => _fields.TryGetValue(type, out var fields) ? fields
        : _fields[type] = type.GetFields(Own | BindingFlags.Instance).Where(static field => MayHold(field.FieldType)).ToArray();

    static bool MayHold(Type type) => !type.IsPrimitive && !type.IsEnum && !type.IsPointer && !type.IsByRefLike && type != typeof(string) && type != typeof(decimal)
        && (!type.IsValueType || (bool)IsOrContainsReferences.MakeGenericMethod(type).Invoke(null, null)!);

    static readonly MethodInfo IsOrContainsReferences = typeof(RuntimeHelpers).GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!;

    sealed record Step(object Object, Step? From, string Name)
    {
        public string Tell()
        {
            var steps = new List<string>();
            for (var step = this; step != null; step = step.From)
                steps.Insert(0, step.Say());
            if (steps.Count > ToldFirst + ToldLast)
                steps = [.. steps[..ToldFirst], "...", .. steps[^ToldLast..]];
            return string.Join(" > ", steps);
        }

        string Say() => From == null ? Name : $"{From.Object.GetType().Name}.{Name}{(Object is EngineObject shown ? $" ({shown.GetType().Name} {shown.Name})" : "")}";
    }
}
