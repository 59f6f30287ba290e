using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Vantro.Engine.Content;

/// <summary>
/// The classes that content may name: the components and settings of the given assemblies and nothing else, since content can come from a
/// server.
/// </summary>
public sealed class ContentTypes
{
    private readonly Dictionary<string, Type?> byName = new(StringComparer.Ordinal);

    public ContentTypes(params IEnumerable<Assembly> assemblies)
    {
        foreach (var type in assemblies.Prepend(typeof(Component).Assembly).Distinct().SelectMany(static a => a.GetTypes()).Where(IsContent))
        {
            // Twins need their full names.
            byName[type.Name] = byName.ContainsKey(type.Name) ? null : type;
            byName[type.FullName!] = type;
        }
    }

    public IEnumerable<string> Names => byName.Where(static t => t.Value is not null && t.Value.Name == t.Key).Select(static t => t.Key);

    public Type? Find(string name) => byName.GetValueOrDefault(name);

    private static bool IsContent(Type type) => type is { IsAbstract: false, IsGenericTypeDefinition: false }
        && (type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(SettingsAsset))) && !type.IsAssignableTo(typeof(Transform));
}
