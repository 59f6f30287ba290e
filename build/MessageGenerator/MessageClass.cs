/*
 * Edits the text of one generated message class by search and replacement, and gathers new members
 * in a buffer. Complete takes the fields first: a property may be hidden under a Wire name, shown
 * again with another type or access, and made to raise a flag. The observable and the hooks
 * follow, and the buffer goes in last, so that no search for the compiler's code meets the new
 * members. Reflect depends on the names hidden on the way and must therefore be called after
 * Complete.
 */
using System.Collections.Generic;
using System.Text;
using System.Text.RegularExpressions;
using Google.Protobuf.Reflection;
using static Google.Protobuf.Reflection.FieldDescriptorProto.Types;

namespace Orvex.Build.Messages;

/// <summary>
/// The class of one message. Each gets hooks for a hand-written half; the compiler drops those that nobody fills.
/// A reactive one also gets an observable that its setters and merges feed. Most messages are never watched, so it is made
/// when it is first asked for; until then every flag counts as raised.
/// </summary>
sealed class MessageClass(DescriptorProto schema, SourceText code, SchemaSet set)
{
    const string Observable = "global::Vantro.Client.Core.DirtyFlagsObservable";
    /// <summary>
    /// Switches immediate mode off for the length of a merge and remembers whether it was on.
    /// EndMerge reads the same local variable, so both must land in one method.
    /// </summary>
    const string BeginMerge = """
              bool immediateMode = _dirtyFlagsObservable != null && _dirtyFlagsObservable.EnableImmediateMode;
              if (immediateMode) _dirtyFlagsObservable.EnableImmediateMode = false;

        """;
    const string EndMerge = "if (immediateMode) _dirtyFlagsObservable.EnableImmediateMode = true;";

    readonly List<string> _hidden = [];
    readonly StringBuilder _members = new();
    /// <summary>
    /// Without options the left side is null, and null &gt; 0 is false.
    /// </summary>
    readonly bool _reactive = schema.Options?.GetExtension(SchemaOptions.ReactiveType) > 0;

    public string Text => code.Text;

    public void Complete()
    {
        foreach (FieldDescriptorProto field in schema.Field)
            CompleteField(field);
        if (_reactive)
            OwnObservable();
        CallHooks();
        code.InsertAfter("private pb::UnknownFieldSet _unknownFields;\n", _members.ToString());
    }

    /// <summary>Points the library's reflection at the wire forms of properties, since it needs public ones.</summary>
    public string Reflect(string properties)
    {
        // The quotes are part of the search, so "Count" doesn't also change "CountMax".
        foreach (string property in _hidden)
            properties = properties.Replace($"\"{property}\"", $"\"Wire{property}\"");
        return properties;
    }

    void CompleteField(FieldDescriptorProto field)
    {
        // The number leads to the name that the compiler chose, so its naming rules needn't be
        // repeated here. The semicolon keeps 3 from matching 30.
        string property = code.Find(new Regex($@"public const int (\w+)FieldNumber = {field.Number};")).Groups[1].Value;
        string wire = "Wire" + property;
        DataEnum? dataEnum = set.DataEnumOf(field);
        bool noProperty = field.Options?.GetExtension(SchemaOptions.NoProperty) == true;
        bool privateSetter = field.Options?.GetExtension(SchemaOptions.PrivateSetter) == true;
        string bitmask = field.Options?.GetExtension(SchemaOptions.IntIsBitmask) ?? "";
        // A repeated field has no setter that could raise a flag.
        bool reactive = _reactive && field.Options?.HasExtension(SchemaOptions.ReactiveBit) == true && field.Label != Label.Repeated;

        // A typed field gets a replacement from Show; noProperty alone hides the property and puts
        // nothing in its place.
        bool typed = dataEnum != null || bitmask != "" || privateSetter;
        bool hidden = typed || noProperty;
        // && binds closer than ||: a field of a oneof may be neither hidden nor reactive, while a
        // repeated one may be hidden by noProperty as long as it isn't typed.
        if (field.HasOneofIndex && (hidden || reactive) || field.Label == Label.Repeated && typed)
            throw new SchemaException($"{code.Name}: error MSG3: {schema.Name}.{field.Name} can't have this option or type");

        // Must come before Hide, since the search goes by the name that Hide changes.
        string type = TypeOf(property);
        if (hidden)
            Hide(property, wire, type);

        // The first case that fits wins. A data enum's getter casts only to int because the struct
        // converts from int implicitly; its setter goes back by number.
        if (dataEnum != null)
            Show(property, dataEnum.ClassName, $"(int) {wire}", $"{wire} = ({type}) value.Value");
        else if (bitmask != "")
            Show(property, set.EnumClass(bitmask), $"({set.EnumClass(bitmask)}) {wire}", $"{wire} = (int) value");
        else if (privateSetter)
            Show(property, type, wire, $"{wire} = value", "private ");

        // For a hidden field the flag goes into the wire property's setter; the shown setter
        // assigns through that and so raises it too.
        if (reactive)
            RaiseFlag(field, hidden ? wire : property, noProperty);
    }

    /// <summary>The compiler's property, and all its code that uses it, goes on under another name.</summary>
    void Hide(string property, string wire, string type)
    {
        // Takes the name after "other." or where no letter, dot, colon or quote precedes it. For
        // Count, other.Count and a bare Count change, while input.Count, "Count" and
        // CountFieldNumber stay.
        code.Rename(new Regex($@"(?<=\bother\.|(?<![\w.:""])){property}\b"), wire);
        code.Replace($"public {type} {wire} {{",
            "[global::System.ComponentModel.EditorBrowsable(global::System.ComponentModel.EditorBrowsableState.Never)]\n" +
            $"    public {type} {wire} {{");
        _hidden.Add(property);
    }

    /// <summary>The property that callers see instead.</summary>
    void Show(string property, string type, string get, string set, string setAccess = "") => _members.Append($$"""
            public {{type}} {{property}} {
              get { return {{get}}; }
              {{setAccess}}set { {{set}}; }
            }

        """);

    void RaiseFlag(FieldDescriptorProto field, string property, bool handWritten)
    {
        string flag = $"_dirtyFlagsObservable?.SetFlag(DirtyFlagsConsts.{field.Name.ToUpperInvariant()});";
        bool isMessage = field.Type == Type.Message;

        string declaration = code.BlockAt($"public {TypeOf(property)} {property} {{");
        // The setter stores value either directly or through a null check; the match keeps
        // whichever it is, so count_ = value; becomes if (count_ != value) { count_ = value; ... }
        // with the flag behind it.
        Match store = Regex.Match(declaration, @"(\w+_) = (?:value|pb::ProtoPreconditions\.CheckNotNull\(value, ""value""\));");
        string storage = store.Groups[1].Value;
        // Messages are compared by identity, so another instance with equal content still raises
        // the flag.
        string changed = isMessage ? $"!ReferenceEquals({storage}, value)" : $"{storage} != value";
        code.Replace(declaration, declaration.Replace(store.Value, $"if ({changed}) {{ {store.Value} {flag} }}"));

        // A part that a merge creates, and an enumeration that is read, raise nothing.
        if (isMessage)
            code.Replace(new Regex($@"(?<= ){property}(?= = new )"), _ => storage, 2);
        if (field.Type == Type.Enum)
            code.Replace(new Regex($@"(?<= ){property}(?= = \(\S+\) input\.ReadEnum\(\);)"), _ => storage, 1);

        // Nobody sees the part itself, so its owner tells that it changed.
        if (isMessage && handWritten)
        {
            // The comparison has to precede the merge, since afterwards the difference can't be
            // seen. Equal parts skip the merge as well as the flag.
            string merge = $"{property}.MergeFrom(other.{property});\n";
            code.Replace(merge, $"if (!{property}.Equals(other.{property})) {{ {merge.TrimEnd()} {flag} }}\n");
        }
    }

    void OwnObservable()
    {
        var flags = new StringBuilder();
        var all = new List<string>();
        foreach (FieldDescriptorProto field in schema.Field)
        {
            // Repeated fields with a bit get a constant too, although no generated setter raises
            // it.
            if (field.Options?.HasExtension(SchemaOptions.ReactiveBit) != true)
                continue;
            string name = field.Name.ToUpperInvariant();
            // The remainder keeps the shift within an int: 3 gives 1 << 3 = 8, and so does 35.
            flags.Append($"      public const int {name} = 1 << {field.Options.GetExtension(SchemaOptions.ReactiveBit) % 32};\n");
            all.Add(name);
        }

        _members.Append($$"""
                private {{Observable}} _dirtyFlagsObservable;
                public {{Observable}} DirtyFlagsObservable { get { return _dirtyFlagsObservable ?? OwnObservable(); } }
                private {{Observable}} OwnObservable() {
                  _dirtyFlagsObservable = new {{Observable}}(false);
                  _dirtyFlagsObservable.SetFlag(-1);
                  return _dirtyFlagsObservable;
                }

                public partial class DirtyFlagsConsts {
            {{flags}}      public const int AllGeneratedFields = {{(all.Count == 0 ? "0" : string.Join(" | ", all))}};
                }

            """);
        // ClientMessages finds classes by a line that ends after IMessage, so it must have located
        // them before this changes the line.
        code.Replace($" : pb::IMessage<{schema.Name}>\n", $" : pb::IMessage<{schema.Name}>, global::Vantro.Client.Core.IReactiveObservable\n");
    }

    void CallHooks()
    {
        _members.Append($"""
                partial void OnMergeFrom({schema.Name} other);
                partial void CloneClient({schema.Name} us, {schema.Name} other);
                partial void EqualsClient({schema.Name} other, ref bool equals);


            """);

        code.InsertAfter("_unknownFields = pb::UnknownFieldSet.Clone(other._unknownFields);\n", "      CloneClient(this, other);\n");
        // The result goes through a local variable so that the hook can change it by reference.
        code.Replace("return Equals(_unknownFields, other._unknownFields);\n", """
            bool equals = Equals(_unknownFields, other._unknownFields);
                  EqualsClient(other, ref equals);
                  return equals;

            """);

        string merge = code.BlockAt($"public void MergeFrom({schema.Name} other) {{");
        // Goes in behind the null check, whose early return would otherwise leave immediate mode
        // switched off.
        string begun = _reactive ? Regex.Replace(merge, @"if \(other == null\) \{\s+return;\s+\}\n", "$0" + BeginMerge) : merge;
        // The hook runs before immediate mode returns, so what it sets still counts as part of the
        // merge.
        code.Replace(merge, AtEnd(begun, $"      OnMergeFrom(other);\n{(_reactive ? $"      {EndMerge}\n" : "")}"));

        // A reactive class has this head replaced by a whole method and the head of ReadFields, so
        // the compiler's loop becomes the body of the latter.
        const string read = "void pb::IBufferMessage.InternalMergeFrom(ref pb::ParseContext input) {\n";
        if (!_reactive)
        {
            string parse = code.BlockAt(read);
            code.Replace(parse, AtEnd(parse, "      OnMergeFrom(this);\n"));
            return;
        }

        // A text that breaks off must not leave the observable silent. The loop stands apart, since it is slower inside a try.
        code.Replace(read, $$"""
            {{read}}{{BeginMerge}}      try {
                    ReadFields(ref input);
                    OnMergeFrom(this);
                  } finally {
                    {{EndMerge}}
                  }
                }

                private void ReadFields(ref pb::ParseContext input) {

            """);
    }

    /// <summary>
    /// The type may contain spaces, as in a map's two arguments; nested enums and static properties
    /// are passed over.
    /// </summary>
    string TypeOf(string property) => code.Find(new Regex($@"public (?!enum |static )(\S.*) {property} \{{\n")).Groups[1].Value;

    /// <summary>
    /// Inserts before the last line, the closing brace. The search starts at the second to last
    /// character, so a line break that ends the member isn't taken for the one before the brace.
    /// </summary>
    static string AtEnd(string member, string statements) => member.Insert(member.LastIndexOf('\n', member.Length - 2) + 1, statements);
}
