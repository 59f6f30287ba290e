using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Vantro.OrvexServer.Services;

/// <summary>Compares static records member by member, whatever their type.</summary>
public static class SpecDiff
{
    /// <summary>The first minus the second, for whole numbers with a sign and for floats. Everything else keeps its default.</summary>
    public static T Diff<T>(T val1, T val2) where T : class, new()
    {
        var result = new T();
        foreach (var property in PropertiesOf<T>())
        {
            object? difference = (property.GetValue(val1), property.GetValue(val2)) switch
            {
                (int a, int b) => unchecked(a - b),
                (long a, long b) => unchecked(a - b),
                (float a, float b) => a - b,
                _ => null
            };
            if (difference != null)
                property.SetValue(result, difference);
        }

        return result;
    }

    /// <summary>The greatest value of each member that can be compared, and at least its default.</summary>
    public static T Max<T>(IEnumerable<T> specs) where T : class, new()
    {
        var result = new T();
        foreach (var spec in specs)
            foreach (var property in PropertiesOf<T>())
                if (typeof(IComparable).IsAssignableFrom(property.PropertyType) && property.GetValue(spec) is { } value && Replaces(value, property.GetValue(result)))
                    property.SetValue(result, value);
        return result;
    }

    /// <summary>Lets the later of two equals count. The same value isn't set again: that of one case would end the other case of its record.</summary>
    static bool Replaces(object value, object? known) => !Equals(value, known) && (known == null || ((IComparable)known).CompareTo(value) <= 0);

    /// <summary>Lists the properties that can be set. Which case a record holds, it works out by itself.</summary>
    static IEnumerable<PropertyInfo> PropertiesOf<T>() =>
        typeof(T).GetProperties(BindingFlags.Instance | BindingFlags.Public).Where(static property => property.GetSetMethod() != null && property.GetIndexParameters().Length == 0);
}
