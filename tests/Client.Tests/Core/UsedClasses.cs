using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Newtonsoft.Json;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Notifications;

namespace Vantro.Client.Tests.Core;

/// <summary>
/// Which classes of the client something makes or calls, from the content, what makes it, the program and the benchmarks on. Whoever only looks for a component,
/// holds it in a field or calls it doesn't make it.
/// </summary>
sealed class UsedClasses
{
    const BindingFlags OwnMembers =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    /// <summary>The program looks for their heirs and makes one of each, or of whichever the content names.</summary>
    static readonly Type[] MadeByTheirType =
        [typeof(BaseModelParser), typeof(GSService), typeof(ToastObserver), typeof(IPipTypeManager), typeof(ScreenSample), typeof(ISpawnCondition)];

    readonly HashSet<Type> _used = [];
    readonly Queue<Type> _open = [];
    readonly Dictionary<(Module, int), Type[]> _named = [];

    public UsedClasses(IReadOnlyCollection<Type> all, string root)
    {
        var words = WordsOfContent(root).Concat(WordsOfPrograms(root)).ToHashSet();
        foreach (var type in all.Where(type => words.Contains(NameOf(type)) || words.Contains(type.FullName!) || StartsByItself(type)))
            Use(type);
        while (_open.TryDequeue(out var type))
            Follow(type);
    }

    public bool Contains(Type type) => _used.Contains(type);

    static string NameOf(Type type) => type.Name.Split('`')[0];

    static IEnumerable<Type> Ancestors(Type type)
    {
        for (var ancestor = type.BaseType; ancestor != null && ancestor != typeof(object); ancestor = ancestor.BaseType)
            yield return Open(ancestor);
        foreach (var contract in type.GetInterfaces())
            yield return Open(contract);
    }

    static Type Open(Type type) => type is { IsGenericType: true, IsGenericTypeDefinition: false } ? type.GetGenericTypeDefinition() : type;

    static bool StartsByItself(Type type) =>
        !type.IsAbstract && MadeByTheirType.Any(type.IsAssignableTo) || type.GetMethods(OwnMembers).Any(static method => method.IsDefined(typeof(BeforeFirstSceneAttribute)));

    static IEnumerable<string> WordsOfContent(string root)
    {
        var files = Directory.EnumerateFiles(Path.Combine(root, "content"), "*.xml", SearchOption.AllDirectories)
            .Where(static file => !file.Contains("node_modules") && !file.Contains("/content/server/"))
            .Concat(Directory.EnumerateFiles(Path.Combine(root, "src"), "*.xml", SearchOption.AllDirectories).Where(static file => !file.Contains("/obj/") && !file.Contains("/bin/")))
            .Select(static file => (Path: file, Content: XDocument.Load(file))).ToList();
        var templates = files.Where(static file => file.Path.Contains("/content/templates/") || ((string?)file.Content.Root!.Attribute("id"))?.StartsWith("templates/", StringComparison.Ordinal) == true)
            .Select(static file => Path.GetFileNameWithoutExtension(file.Path)).ToHashSet();
        return files.SelectMany(static file => file.Content.Descendants())
            .SelectMany(element => element.Attributes().Select(static attribute => attribute.Value).Append(templates.Contains(element.Name.LocalName) ? "" : element.Name.LocalName))
            .Distinct();
    }

    static IEnumerable<string> WordsOfPrograms(string root) => new[] { "src/Game", "build/ContentPacker", "tests/Benchmarks" }
        .SelectMany(folder => Directory.EnumerateFiles(Path.Combine(root, folder), "*.cs", SearchOption.AllDirectories))
        .Where(static file => !file.Contains("/obj/"))
        .SelectMany(static file => Regex.Matches(File.ReadAllText(file), @"\b[A-Z]\w+")).Select(static match => match.Value).Distinct();

    void Use(Type? type)
    {
        while (type is { HasElementType: true })
            type = type.GetElementType();
        if (type is null or { IsGenericParameter: true })
            return;
        type = Open(type);
        if (ClientCode.Assemblies.Contains(type.Assembly) && _used.Add(type))
            _open.Enqueue(type);
    }

    void Follow(Type type)
    {
        Use(type.DeclaringType);
        foreach (var ancestor in Ancestors(type))
            Use(ancestor);
        if (type.BaseType is { IsGenericType: true } parent)
            Array.ForEach(parent.GetGenericArguments(), Use);
        foreach (var mark in type.GetMembers(OwnMembers).Append(type).SelectMany(static member => member.GetCustomAttributesData()))
            Use(mark.AttributeType);
        // What the compiler makes of routines and local functions.
        foreach (var inner in type.GetNestedTypes(OwnMembers).Where(static inner => inner.IsDefined(typeof(CompilerGeneratedAttribute))))
            Use(inner);
        foreach (var field in type.GetFields(OwnMembers).Where(static field => field.IsDefined(typeof(StoredAttribute)) || field.IsDefined(typeof(JsonPropertyAttribute))))
            UseRecord(field.FieldType);
        if (type == typeof(Hub))
            Array.ForEach(type.GetProperties(OwnMembers), property => Use(property.PropertyType));
        foreach (var method in type.GetMethods(OwnMembers).Cast<MethodBase>().Concat(type.GetConstructors(OwnMembers)))
            Read(method);
    }

    /// <summary>Content and JSON make the records that they fill.</summary>
    void UseRecord(Type type)
    {
        if (type.IsGenericType)
            Array.ForEach(type.GetGenericArguments(), UseRecord);
        if (!type.IsAssignableTo(typeof(EngineObject)) && !type.IsInterface)
            Use(type);
    }

    void Read(MethodBase method)
    {
        foreach (var step in CompiledCode.StepsOf(method))
        {
            if (step.Code.OperandType is not (OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineTok))
                continue;
            if (!_named.TryGetValue((method.Module, step.Operand), out var types))
                _named[(method.Module, step.Operand)] = types = MadeBy(step.Code, method, step.Operand).ToArray();
            Array.ForEach(types, Use);
        }
    }

    static IEnumerable<Type> MadeBy(OpCode instruction, MethodBase method, int token)
    {
        var member = method.Module.ResolveMember(token, method.DeclaringType!.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null);
        switch (member)
        {
            case Type type:
                return [type];
            case FieldInfo { IsStatic: true } field:
                return [field.DeclaringType!];
            case ConstructorInfo made:
                // Pools make what they hold; sets of components only hold it.
                return IsOfRuntime(made) ? [made.DeclaringType!] : made.DeclaringType!.GetGenericArguments().Where(static held => !held.IsAssignableTo(typeof(Component))).Append(made.DeclaringType!);
            case MethodInfo called:
                var arguments = called.IsGenericMethod && !OnlyLooks(called) ? called.GetGenericArguments().SelectMany(WithWhatItHolds).ToArray() : [];
                return called.IsStatic ? [called.DeclaringType!, .. called.DeclaringType!.GetGenericArguments(), .. arguments] : arguments;
            default:
                return [];
        }
    }

    /// <summary>Whoever reads a list out of a text makes its records.</summary>
    static IEnumerable<Type> WithWhatItHolds(Type made) =>
        made.IsGenericType ? made.GetGenericArguments().Where(static held => !held.IsAssignableTo(typeof(Component))).SelectMany(WithWhatItHolds).Append(made) : [made];

    static bool OnlyLooks(MethodInfo called) => IsOfRuntime(called) || called.Name.Contains("Component") && !called.Name.Contains("Add")
        || called.Name.StartsWith("Find", StringComparison.Ordinal);

    static bool IsOfRuntime(MethodBase called) => called.DeclaringType!.Namespace?.StartsWith("System", StringComparison.Ordinal) == true;
}
