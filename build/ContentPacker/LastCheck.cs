using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Vantro.Engine;
using Vantro.Engine.Desktop.Drawing;

namespace Orvex.ContentPacker;

/// <summary>
/// Remembers what the last check without a fault looked at. Most changes of the game's code alter nothing that content could name, and then
/// there is nothing to check or to pack.
/// </summary>
internal sealed class LastCheck(string root, IReadOnlyList<string> gameAssemblies, string packed)
{
    private readonly string _file = Path.TrimEndingDirectorySeparator(Path.GetFullPath(packed)) + ".checked";
    private readonly Lazy<string> _line = new(() => Describe(root, gameAssemblies));

    public bool StillHolds() => Directory.Exists(packed) && File.Exists(_file) && File.ReadAllText(_file) == _line.Value && !NamesOtherTexts();

    public void Forget() => File.Delete(_file);

    public void Keep()
    {
        File.WriteAllText(_file, _line.Value);
        // The code was read after it was compiled: what is saved from then on has to be looked at again.
        File.SetLastWriteTimeUtc(_file, gameAssemblies.Min(File.GetLastWriteTimeUtc));
    }

    /// <summary>Two texts that change places leave the same words in the assembly.</summary>
    private bool NamesOtherTexts()
    {
        var checkedAt = File.GetLastWriteTimeUtc(_file);
        return CheckedContent.FilesOfClient(Path.Combine(root, "src"))
            .Any(file => File.GetLastWriteTimeUtc(file) > checkedAt && File.ReadAllText(file).Contains("LocaleTextContext", StringComparison.Ordinal));
    }

    private static string Describe(string root, IReadOnlyList<string> gameAssemblies)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        // The last one brings the shaders whose values materials set.
        foreach (var tool in new[] { typeof(LastCheck), typeof(Hull), typeof(ShaderFile) })
            hash.AppendData(tool.Module.ModuleVersionId.ToByteArray());
        foreach (var file in FilesOfContent(root).OrderBy(static file => file.FullName, StringComparer.Ordinal))
            hash.AppendData(Encoding.UTF8.GetBytes($"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}\n"));
        foreach (string assembly in gameAssemblies)
            AddShape(hash, assembly);
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    private static IEnumerable<FileInfo> FilesOfContent(string root)
    {
        var content = new DirectoryInfo(Path.Combine(root, "content"));
        return content.EnumerateFiles()
            .Concat(content.EnumerateDirectories().Where(static folder => folder.Name != "node_modules").SelectMany(static folder => folder.EnumerateFiles("*", SearchOption.AllDirectories)))
            .Concat(new DirectoryInfo(Path.Combine(root, "src", "Client")).EnumerateFiles("*.xml", SearchOption.AllDirectories));
    }

    /// <summary>What content can see of the code: classes and their fields with all marks on them, and the words that methods use.</summary>
    private static void AddShape(IncrementalHash hash, string assembly)
    {
        using var image = new PEReader(File.OpenRead(assembly));
        var code = image.GetMetadataReader();
        foreach (var handle in code.TypeDefinitions)
        {
            var type = code.GetTypeDefinition(handle);
            Add(code.GetString(type.Namespace));
            Add(code.GetString(type.Name));
            AddNumber(MetadataTokens.GetToken(type.BaseType));
            AddMarks(type.GetCustomAttributes());
            foreach (var fieldHandle in type.GetFields())
            {
                var field = code.GetFieldDefinition(fieldHandle);
                Add(code.GetString(field.Name));
                AddNumber((int)field.Attributes);
                AddBlob(field.Signature);
                AddMarks(field.GetCustomAttributes());
                if (!field.GetDefaultValue().IsNil)
                    AddBlob(code.GetConstant(field.GetDefaultValue()).Value);
            }
        }

        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = code.GetNextHandle(text))
            Add(code.GetUserString(text));

        void Add(string text) => hash.AppendData(MemoryMarshal.AsBytes(text.AsSpan()));
        void AddNumber(int number) => hash.AppendData(MemoryMarshal.AsBytes(new ReadOnlySpan<int>(in number)));
        void AddBlob(BlobHandle blob) => hash.AppendData(code.GetBlobBytes(blob));
        void AddMarks(CustomAttributeHandleCollection marks)
        {
            foreach (var mark in marks.Select(code.GetCustomAttribute))
            {
                AddNumber(MetadataTokens.GetToken(mark.Constructor));
                AddBlob(mark.Value);
            }
        }
    }
}
