/*
 * Parses a .readers file line by line into the shared Schema. A line without indent is a
 * declaration and opens a context; indented lines below it add keys to whatever is open, which
 * current or currentKeys remembers. Names of other types are stored as text and looked up later by
 * Schema.Resolve. A malformed line throws a FormatException, which Read turns into an error with
 * path and line before it goes on with the next.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Orvex.Build.Readers;

/// <summary>
/// Reads one .readers file. The README.md beside the readers tells the form.
/// </summary>
sealed partial class SchemaFile(string path, Schema schema, List<string> errors)
{
    /// <summary>
    /// Holds for the declarations that follow, until the next namespace line.
    /// </summary>
    string space = "";
    /// <summary>
    /// At most one of these two is set; ReadMember looks at currentKeys first.
    /// </summary>
    RecordType? current;
    DataEnumType? currentKeys;

    public void Read()
    {
        int number = 0;
        foreach (string text in File.ReadLines(path))
        {
            var location = new Location(path, ++number);
            int comment = text.IndexOf('#');
            // A # starts a comment even inside quotes. Only the end is trimmed, because the indent
            // tells keys from declarations.
            string line = (comment < 0 ? text : text[..comment]).TrimEnd();
            if (line.Length == 0)
                continue;
            try
            {
                if (char.IsWhiteSpace(line[0]))
                    ReadMember(line, location);
                else
                    ReadDeclaration(line, location);
            }
            catch (FormatException exception)
            {
                errors.Add(location.Error(exception.Message));
            }
        }
    }

    void ReadDeclaration(string line, Location location)
    {
        string[] words = line.Split(' ', 2, StringSplitOptions.TrimEntries);
        string rest = words.Length > 1 ? words[1] : throw new FormatException($"'{line}' declares nothing");
        // Cleared before the line is taken apart, so that keys below a malformed declaration do
        // not end up in the record above it.
        current = null;
        currentKeys = null;
        switch (words[0])
        {
            case "namespace":
                space = rest;
                break;
            case "register":
                schema.Registrations.AddRange(Words(rest).Select(type => (type, space, location)));
                break;
            case "parser":
                Match parser = ParserLine().Match(rest);
                if (!parser.Success)
                    throw new FormatException("expected: parser Name root_key Model, Model.Member or Model(Member)");
                // Model(Member) sets ByConstructor, Model.Member does not, and a bare Model leaves
                // the member null.
                schema.Parsers.Add(new ParserType(space, parser.Groups["name"].Value, parser.Groups["key"].Value, parser.Groups["model"].Value,
                    Optional(parser.Groups["member"]), parser.Groups["open"].Value == "(", location));
                break;
            case "enum":
                Declare(new RecordType { Namespace = space, Name = Words(rest)[0], Kind = RecordKind.Enum });
                current!.EnumMembers.AddRange(Words(rest).Skip(1));
                break;
            case "keys":
                // The flags are taken in this order: "hashed mask Color" sets both and leaves the
                // name "Color".
                bool hashed = TakeWord(ref rest, "hashed");
                bool hasMask = TakeWord(ref rest, "mask");
                schema.DataEnums.Add(currentKeys = new DataEnumType(space, rest, hashed, hasMask, []));
                break;
            case "extern":
                // Without "enum" or "struct" the type counts as a class.
                RecordKind kind = TakeWord(ref rest, "enum") ? RecordKind.Enum : TakeWord(ref rest, "struct") ? RecordKind.Struct : RecordKind.Class;
                DeclareRecord(rest, kind, isExtern: true, hasReader: kind != RecordKind.Enum);
                break;
            case "struct":
                DeclareRecord(rest, RecordKind.Struct);
                break;
            case "record":
                DeclareRecord(rest, RecordKind.Class);
                break;
            case "base" or "model":
                DeclareRecord(rest, RecordKind.Class, hasReader: false);
                break;
            default:
                throw new FormatException($"unknown word '{words[0]}'");
        }
    }

    void DeclareRecord(string text, RecordKind kind, bool isExtern = false, bool hasReader = true)
    {
        Match head = RecordHead().Match(text);
        if (!head.Success)
            throw new FormatException("expected: Name(constructor arguments) : Base ACTION priority, all but the name optional");
        Declare(new RecordType
        {
            Namespace = space, Name = head.Groups["name"].Value, Kind = kind, Extern = isExtern, HasReader = hasReader,
            ConstructorArguments = head.Groups["arguments"].Value, BaseName = Optional(head.Groups["base"]),
            ModelAction = Optional(head.Groups["action"]), Priority = Optional(head.Groups["priority"]),
        });
    }

    void Declare(RecordType type)
    {
        // Set before Add, which throws on a duplicate: the keys below then fill the rejected type
        // instead of raising an error each.
        current = type;
        schema.Add(type);
    }

    void ReadMember(string line, Location location)
    {
        if (currentKeys != null)
        {
            ReadKey(line, currentKeys);
            return;
        }
        if (current == null)
            throw new FormatException("a key without a record");
        string[] words = Words(line);
        if (current.Kind == RecordKind.Enum)
        {
            current.EnumMembers.AddRange(words);
            return;
        }
        // "gold int -> Gold" has four words and is hand-written; "gold int Gold = 5" has at least
        // five and carries a default; "gold int Gold" is the plain form.
        bool handWritten = words.Length == 4 && words[2] == "->";
        bool hasDefault = words.Length > 4 && words[3] == "=";
        if (!handWritten && !hasDefault && words.Length != 3)
            throw new FormatException("expected: key type Member, key type Member = default, or key type -> Member");
        // "-" stands where there is no key and may repeat. Keys of a base are not compared, as
        // bases are linked only later.
        if (words[0] != "-" && current.Members.Any(member => member.Key == words[0]))
            throw new FormatException($"key '{words[0]}' occurs twice");
        // A default may hold spaces, but a run of them shrinks to one.
        string? value = hasDefault ? string.Join(' ', words.Skip(4)) : null;
        current.Members.Add(new Member(words[0], words[1], handWritten ? words[3] : words[2], value, handWritten || current.Extern, location));
    }

    static void ReadKey(string line, DataEnumType type)
    {
        // Split into three parts at most, so the key itself may contain spaces.
        string[] words = line.Split(' ', 3, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (words.Length != 3 || !int.TryParse(words[1], CultureInfo.InvariantCulture, out int value))
            throw new FormatException("expected: Name number key");
        string key = words[2].Trim('"');
        if (type.Members.Any(member => member.Name == words[0] || member.Value == value || member.Key == key))
            throw new FormatException($"the name, the number or the key of '{words[0]}' occurs twice");
        // Positions count from 0 in file order and pass over the value -1: the values 5, -1, 9 get
        // the positions 0, -1, 1.
        int position = value == -1 ? -1 : type.Members.Count(member => member.Index >= 0);
        type.Members.Add(new DataEnumMember(words[0], value, key, position));
    }

    static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    static string? Optional(Group group) => group.Success ? group.Value : null;

    /// <summary>
    /// "Foo(a, b) : Bar LOAD 5" gives the name Foo, the arguments "a, b", the base Bar, the action
    /// LOAD and the priority 5. Each part needs exactly one space before it.
    /// </summary>
    [GeneratedRegex(@"^(?<name>[\w.]+)(\((?<arguments>[^)]*)\))?( : (?<base>[\w.]+))?( (?<action>[A-Z_]+))?( (?<priority>\d+))?$")]
    private static partial Regex RecordHead();

    /// <summary>
    /// "Shop shop_data Player(Shop)" gives the name Shop, the key shop_data, the model Player and
    /// the member Shop.
    /// </summary>
    [GeneratedRegex(@"^(?<name>\w+) +(?<key>\S+) +(?<model>\w+)((?<open>[.(])(?<member>\w+)\)?)?$")]
    private static partial Regex ParserLine();

    /// <summary>
    /// Removes the word from the front of the text if a space follows it; otherwise the text stays
    /// as it is, so "enumeration" does not count as "enum".
    /// </summary>
    static bool TakeWord(ref string text, string word)
    {
        if (!text.StartsWith(word + " ", StringComparison.Ordinal))
            return false;
        text = text[(word.Length + 1)..].TrimStart();
        return true;
    }
}
