using System;
using System.Collections.Concurrent;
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
    private readonly Dictionary<Type, Dictionary<string, Type>> kinds = [];
    private readonly Dictionary<(Type, FieldInfo), TextIdAttribute?> textIds = [];
    private readonly Type[] all;
    private readonly Lazy<Type?> textWriter;
    private readonly Lazy<string> textField;
    private readonly Lazy<ILookup<Type, Type>> heirs;
    private readonly Lazy<ILookup<string, Type>> enumerations;
    private readonly ConcurrentDictionary<string, Type[]> enumerationsByName = [];

    public ContentTypes(params IEnumerable<Assembly> assemblies)
    {
        var types = assemblies.Prepend(typeof(Component).Assembly).Distinct().SelectMany(static a => a.GetTypes()).ToArray();
        all = Array.FindAll(types, static t => t is { IsClass: true, IsAbstract: false });
        textWriter = new(() => Array.Find(all, static t => t.IsSubclassOf(typeof(Component)) && t.IsDefined(typeof(WritesTextsAttribute), inherit: false)));
        textField = new(() => textWriter.Value?.GetCustomAttribute<WritesTextsAttribute>()!.Field ?? "");
        heirs = new(() => all.SelectMany(static t => LineOf(t).Select(above => (above, t))).ToLookup(static pair => pair.above, static pair => pair.t));
        enumerations = new(() => types.Where(static t => t is { IsEnum: true, ContainsGenericParameters: false }).ToLookup(static t => t.Name));
        foreach (var type in all.Where(IsContent))
        {
            // Twins need their full names.
            byName[type.Name] = byName.ContainsKey(type.Name) ? null : type;
            byName[type.FullName!] = type;
        }
    }

    public IEnumerable<string> Names => byName.Where(static t => t.Value is not null && t.Value.Name == t.Key).Select(static t => t.Key);

    public Type? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>The full names of classes that share a short one, which therefore says too little.</summary>
    public IReadOnlyList<string> Twins(string name) =>
        byName.TryGetValue(name, out var type) && type is null ? all.Where(t => t.Name == name && IsContent(t)).Select(static t => t.FullName!).ToList() : [];

    /// <summary>The enumerations of a name: <c>Rarity</c>, <c>Dock.State</c> within a class, or with the namespace, which twins need.</summary>
    public IReadOnlyList<Type> Enumerations(string name) => enumerationsByName.GetOrAdd(name, _ =>
        [.. enumerations.Value[name[(name.LastIndexOf('.') + 1)..]].Where(t => ShortNameOf(t) == name || FullNameOf(t) == name)]);

    public IEnumerable<string> EnumerationNames => enumerations.Value.SelectMany(static named => named).Select(ShortNameOf);

    /// <summary>What a file calls an enumeration.</summary>
    public string NameOf(Type enumeration) => Enumerations(ShortNameOf(enumeration)).Count == 1 ? ShortNameOf(enumeration) : FullNameOf(enumeration);

    internal static string FullNameOf(Type type) => type.FullName!.Replace('+', '.');

    private static string ShortNameOf(Type type) => FullNameOf(type)[(type.Namespace is { } space ? space.Length + 1 : 0)..];

    /// <summary>The class marked with <see cref="WritesTextsAttribute"/>; null when no assembly has one.</summary>
    public Type? TextWriter => textWriter.Value;

    /// <summary>The field that takes "category/id".</summary>
    public string TextField => textField.Value;

    /// <summary>What an entry of a list may be: the class that the list is made for, and those derived from it.</summary>
    public IReadOnlyDictionary<string, Type> KindsOf(Type item)
    {
        if (!kinds.TryGetValue(item, out var known))
        {
            known = item.IsClass && item != typeof(object) && item != typeof(string)
                ? heirs.Value[item].DistinctBy(static t => t.Name).ToDictionary(static t => t.Name)
                : [];
            kinds.Add(item, known);
        }

        return known;
    }

    /// <inheritdoc cref="TextIdAttribute.Of"/>
    public TextIdAttribute? TextIdOf(Type owner, FieldInfo field)
    {
        if (!textIds.TryGetValue((owner, field), out var mark))
        {
            textIds.Add((owner, field), mark = TextIdAttribute.Of(owner, field));
        }

        return mark;
    }

    /// <summary>The class and those it is derived from.</summary>
    private static IEnumerable<Type> LineOf(Type type)
    {
        for (var at = type; at is not null && at != typeof(object); at = at.BaseType)
        {
            yield return at;
        }
    }

    private static bool IsContent(Type type) => !type.IsGenericTypeDefinition
        && (type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(SettingsAsset))) && !type.IsAssignableTo(typeof(Transform));
}
