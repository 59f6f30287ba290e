/*
 * Computes a SHA-256 hash that changes when the classes, fields, marks or space-free strings of an
 * assembly change. HashOf reads the metadata without loading the assembly and writes names and
 * values one after another into a stream that feeds the hash. TypeNames turns types in signatures
 * into text for it. What methods do counts only through the strings they use. Order counts too:
 * the same fields in another order give another hash.
 */
using System;
using System.Collections.Immutable;
using System.IO;
using System.Linq;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Orvex.ContentPacker;

/// <summary>
/// What content can see of an assembly: classes and their fields with all marks on them, and the words that methods use. All of it by name, as the
/// numbers in an assembly change with every method that comes or goes.
/// </summary>
internal static class AssemblyShape
{
    /// <summary>
    /// Names come in writes of a few bytes each; 65536 bytes are gathered before they go to the
    /// hash.
    /// </summary>
    private const int BufferSize = 1 << 16;

    public static byte[] HashOf(string assembly)
    {
        using var hash = SHA256.Create();
        // The hash takes in whatever passes through, and Stream.Null throws the bytes away.
        using var shape = new BufferedStream(new CryptoStream(Stream.Null, hash, CryptoStreamMode.Write), BufferSize);
        using var image = new PEReader(File.OpenRead(assembly));
        // The reader looks into the memory of the image, so it must not be used after the image is
        // disposed.
        var code = image.GetMetadataReader();
        var names = new TypeNames();
        foreach (var type in code.TypeDefinitions.Select(code.GetTypeDefinition).Where(type => !IsMadeByCompiler(code, type)))
        {
            Add(code.GetString(type.Namespace));
            Add(code.GetString(type.Name));
            // An interface has no base type; it adds an empty line.
            Add(NameOf(type.BaseType));
            AddMarks(type.GetCustomAttributes());
            foreach (var field in type.GetFields().Select(code.GetFieldDefinition))
            {
                string name = code.GetString(field.Name);
                if (IsLambda(name))
                    continue;
                Add(name);
                Add(field.Attributes.ToString());
                // Decoded to text, because the raw signature refers to types by their row numbers.
                Add(field.DecodeSignature(names, null));
                AddMarks(field.GetCustomAttributes());
                // Constants count with their values, members of an enumeration among them:
                // changing one from 1 to 2 changes the hash.
                if (!field.GetDefaultValue().IsNil)
                    shape.Write(code.GetBlobBytes(code.GetConstant(field.GetDefaultValue()).Value));
            }
        }

        // No key of a text, picture or animator has a space in it.
        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = code.GetNextHandle(text))
        {
            // A message such as "Hull is damaged" may thus be reworded without a new hash, while a
            // key such as "ship_speed" counts.
            if (code.GetUserString(text) is var word && !word.Contains(' '))
                Add(word);
        }
        // Closing flushes the buffer and finishes the hash. Before that, Hash can't be read.
        shape.Close();
        return hash.Hash!;

        // The line feed keeps neighbours apart: "ab", "c" must not give the same bytes as "a",
        // "bc".
        void Add(string text) => shape.Write(MemoryMarshal.AsBytes((text + "\n").AsSpan()));
        // The value can be written as it is, since it holds arguments by value and types by name;
        // the constructor is a number and has to be resolved.
        void AddMarks(CustomAttributeHandleCollection marks)
        {
            foreach (var mark in marks.Select(code.GetCustomAttribute))
            {
                Add(NameOf(mark.Constructor));
                shape.Write(code.GetBlobBytes(mark.Value));
            }
        }

        // For a mark the handle is its constructor: a definition if the mark's class is in this
        // assembly, otherwise a reference. Both lead on to the class that declares it.
        string NameOf(EntityHandle handle) => handle.IsNil ? "" : handle.Kind switch
        {
            HandleKind.MethodDefinition => NameOf(code.GetMethodDefinition((MethodDefinitionHandle)handle).GetDeclaringType()),
            HandleKind.MemberReference => NameOf(code.GetMemberReference((MemberReferenceHandle)handle).Parent),
            HandleKind.TypeDefinition => names.GetTypeFromDefinition(code, (TypeDefinitionHandle)handle, 0),
            HandleKind.TypeReference => names.GetTypeFromReference(code, (TypeReferenceHandle)handle, 0),
            HandleKind.TypeSpecification => code.GetTypeSpecification((TypeSpecificationHandle)handle).DecodeSignature(names, null),
            _ => throw new BadImageFormatException($"A {handle.Kind} is no type."),
        };
    }

    /// <summary>What lambdas, iterators and constant tables become: it is numbered by the methods before it.</summary>
    private static bool IsMadeByCompiler(MetadataReader code, TypeDefinition type) =>
        code.GetString(type.Name).StartsWith('<') || (!type.GetDeclaringType().IsNil && IsMadeByCompiler(code, code.GetTypeDefinition(type.GetDeclaringType())));

    /// <summary>The compiler keeps lambdas in fields; those behind properties ("&lt;Speed&gt;k__BackingField") count.</summary>
    private static bool IsLambda(string field) => field.StartsWith("<>", StringComparison.Ordinal);

    /// <summary>
    /// The texts need not be valid C#, they only have to tell types apart and stay the same from
    /// build to build.
    /// </summary>
    private sealed class TypeNames : ISignatureTypeProvider<string, object?>
    {
        public string GetPrimitiveType(PrimitiveTypeCode code) => code.ToString();
        /// <summary>
        /// A nested type has no namespace of its own, so its name is built from the outer one:
        /// "Orvex.Ship+Part".
        /// </summary>
        public string GetTypeFromDefinition(MetadataReader code, TypeDefinitionHandle handle, byte kind) =>
            code.GetTypeDefinition(handle) is var type && type.GetDeclaringType() is { IsNil: false } outer
                ? $"{GetTypeFromDefinition(code, outer, kind)}+{code.GetString(type.Name)}"
                : $"{code.GetString(type.Namespace)}.{code.GetString(type.Name)}";
        /// <summary>
        /// The assembly that a type comes from is not part of the name.
        /// </summary>
        public string GetTypeFromReference(MetadataReader code, TypeReferenceHandle handle, byte kind) =>
            code.GetTypeReference(handle) is var type && type.ResolutionScope.Kind == HandleKind.TypeReference
                ? $"{GetTypeFromReference(code, (TypeReferenceHandle)type.ResolutionScope, kind)}+{code.GetString(type.Name)}"
                : $"{code.GetString(type.Namespace)}.{code.GetString(type.Name)}";
        public string GetTypeFromSpecification(MetadataReader code, object? context, TypeSpecificationHandle handle, byte kind) => code.GetTypeSpecification(handle).DecodeSignature(this, context);
        public string GetGenericInstantiation(string type, ImmutableArray<string> arguments) => $"{type}<{string.Join(',', arguments)}>";
        /// <summary>
        /// Type parameters go by position, so renaming T changes nothing here.
        /// </summary>
        public string GetGenericTypeParameter(object? context, int index) => $"!{index}";
        public string GetGenericMethodParameter(object? context, int index) => $"!!{index}";
        public string GetSZArrayType(string element) => element + "[]";
        public string GetArrayType(string element, ArrayShape shape) => $"{element}[{shape.Rank}]";
        public string GetByReferenceType(string element) => element + "&";
        public string GetPointerType(string element) => element + "*";
        public string GetPinnedType(string element) => element;
        /// <summary>
        /// Keeps modifiers visible: a field that becomes volatile gets another text and so another
        /// hash.
        /// </summary>
        public string GetModifiedType(string modifier, string type, bool isRequired) => $"{type} {modifier}";
        public string GetFunctionPointerType(MethodSignature<string> signature) => $"{signature.ReturnType}({string.Join(',', signature.ParameterTypes)})";
    }
}
