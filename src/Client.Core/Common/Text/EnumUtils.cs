/*
 * Picks a random member of an enum known only at run time, or lists the values of one known at
 * compile time.
 */
using System;

namespace Vantro.Client.Utils;

public static class EnumUtils
{
    static readonly Random Random = new();

    public static object? RandomValue(Type enumType)
    {
        var values = Enum.GetValues(enumType);
        return values.GetValue(Random.Next(values.Length));
    }

    public static T[] GetValues<T>() where T : struct, Enum => Enum.GetValues<T>();
}
