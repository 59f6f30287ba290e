/*
 * Compiles a folder of schemas with protoc into descriptors, answers questions about them and
 * turns them into C#. The constructor runs protoc once and parses its output; Compile writes the
 * descriptors back to disk as they then stand and runs protoc again. MoveTo changes them in
 * memory, so it must be called before Compile to have an effect.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Orvex.Build.Messages;

/// <summary>Schemas that are compiled together. They import each other by file name alone, wherever they lie.</summary>
sealed class SchemaSet
{
    readonly string[] _names;
    readonly FileDescriptorSet _descriptors;

    /// <summary>The set's folder, empty for what all sets share.</summary>
    public string Name { get; }

    /// <summary>
    /// The descriptors also hold imports, which are needed to compile but do not belong to the set.
    /// </summary>
    public IEnumerable<FileDescriptorProto> Files => _descriptors.File.Where(file => _names.Contains(file.Name));

    public IReadOnlyList<DataEnum> DataEnums { get; }

    SchemaSet(string root, string name, IReadOnlyCollection<string> paths)
    {
        Name = name;
        _names = [.. paths.Select(path => Path.GetFileName(path)).Order(StringComparer.Ordinal)];

        using var file = new TemporaryFolder();
        string descriptors = Path.Combine(file.Path, "set");
        // protoc takes the first folder that has a name, so the set's own folders win over the
        // root.
        var folders = paths.Select(path => Path.GetDirectoryName(path)!).Append(root).Append(Protoc.WellKnownSchemas).Distinct();
        Protoc.Run(
        [
            .. folders.Select(folder => "--proto_path=" + folder),
            "--include_imports", "--include_source_info", "--descriptor_set_out=" + descriptors, .. _names,
        ]);
        _descriptors = FileDescriptorSet.Parser.WithExtensionRegistry(SchemaOptions.Registry).ParseFrom(File.ReadAllBytes(descriptors));
        DataEnums = [.. from schema in Files from type in schema.EnumType where DataEnum.Is(type) select new DataEnum(schema, type)];
    }

    public static IEnumerable<SchemaSet> In(string root)
    {
        // Sets are built lazily: protoc runs for one only when the caller reaches it.
        yield return new SchemaSet(root, "", Directory.GetFiles(root, "*.proto"));
        foreach (string folder in Directory.GetDirectories(root).Order(StringComparer.Ordinal))
            yield return new SchemaSet(root, Path.GetFileName(folder), Directory.GetFiles(folder, "*.proto", SearchOption.AllDirectories));
    }

    /// <summary>Puts the set's classes into a namespace of their own, so that two builds of them fit into one program.</summary>
    public void MoveTo(string parent)
    {
        // The well-known schemas keep their namespace, because the runtime library already has
        // their classes. With parent A, set x gets A.x, while the shared schemas it imports get A.
        foreach (FileDescriptorProto file in _descriptors.File.Where(file => !file.Name.StartsWith("google/")))
            (file.Options ??= new Google.Protobuf.Reflection.FileOptions()).CsharpNamespace =
                Name == "" || !_names.Contains(file.Name) ? parent : parent + "." + Name;
    }

    public DataEnum? DataEnumOf(FieldDescriptorProto field) =>
        DataEnums.FirstOrDefault(dataEnum => field.Type == FieldDescriptorProto.Types.Type.Enum && field.TypeName == dataEnum.SchemaName);

    /// <summary>
    /// Finds only top-level enumerations of the set's own files; an imported or nested one throws.
    /// </summary>
    public string EnumClass(string name) =>
        Files.FirstOrDefault(file => file.EnumType.Any(type => type.Name == name))?.ClassName(name)
        ?? throw new SchemaException($"{Name}: error MSG4: no enumeration {name}");

    /// <summary>The compiler's C#, one file for each schema.</summary>
    public IEnumerable<SourceText> Compile()
    {
        using var folder = new TemporaryFolder();
        string descriptors = Path.Combine(folder.Path, "set");
        File.WriteAllBytes(descriptors, _descriptors.ToByteArray());
        Protoc.Run(["--descriptor_set_in=" + descriptors, "--csharp_out=" + folder.Path, .. _names]);
        // Read into a list at once, since the folder is deleted on return.
        return [.. Directory.GetFiles(folder.Path, "*.cs").Order(StringComparer.Ordinal)
            .Select(path => new SourceText(Path.GetFileName(path), File.ReadAllText(path)))];
    }
}
