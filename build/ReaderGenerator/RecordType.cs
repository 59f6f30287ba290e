using System.Collections.Generic;
using System.Linq;

namespace Orvex.Build.Readers;

enum RecordKind { Class, Struct, Enum }

/// <summary>A type that a .readers file declares: what the JSON keys of one object fill, or an enumeration.</summary>
sealed class RecordType
{
    public required string Namespace { get; init; }
    public required string Name { get; init; }
    public required RecordKind Kind { get; init; }

    /// <summary>The class is written by hand or made from a message schema.</summary>
    public bool Extern { get; init; }

    /// <summary>False where nothing reads the type itself: it only lends its keys, or is filled by a parser.</summary>
    public bool HasReader { get; init; }

    /// <summary>What the model registry does with a model, or null for a plain record.</summary>
    public string? ModelAction { get; init; }

    public string? Priority { get; init; }

    public string? BaseName { get; init; }
    public string ConstructorArguments { get; init; } = "";
    public List<Member> Members { get; } = new();
    public List<string> EnumMembers { get; } = new();

    public RecordType? Base { get; set; }

    public string FullName => Namespace + "." + Name;
    public string CSharpName => "global::" + FullName;

    public IEnumerable<Member> AllMembers => Base == null ? Members : Base.AllMembers.Concat(Members);
}

sealed record Member(string Key, string TypeText, string Target, string? Default, bool HandWritten, Location Location)
{
    public ValueType Type { get; set; } = null!;
}

readonly record struct Location(string Path, int Line)
{
    public string Error(string message) => $"{Path}({Line}): error READER: {message}";
}
