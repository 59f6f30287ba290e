using System;
using System.Linq;

namespace Vantro.Client.Core;

public static class TypeExtender
{
    /// <summary>A type as one would write it in code, with its namespace.</summary>
    public static string? GetFriendlyTypeName(this Type type)
    {
        if (type.IsGenericParameter)
            return type.Name;
        if (!type.IsGenericType)
            return type.FullName;

        var name = type.Name[..type.Name.IndexOf('`')];
        return $"{type.Namespace}.{name}<{string.Join(",", type.GetGenericArguments().Select(GetFriendlyTypeName))}>";
    }
}
