/*
 * Rewrites the text of one generated file in place. Complete drops the code for old runtimes,
 * turns data enums into structs, then cuts the text into one piece per message class, lets a
 * MessageClass finish each and joins them behind the head. Pieces and schemas are paired by order
 * alone, which is why their counts are compared first.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Google.Protobuf.Reflection;

namespace Orvex.Build.Messages;

/// <summary>Makes the compiler's code of one schema file into that of the client's models.</summary>
sealed partial class ClientMessages(SchemaSet set, SourceText code)
{
    public void Complete()
    {
        FileDescriptorProto schema = set.Files.Single(file => code.Text.Contains($"//     source: {file.Name}\n"));
        DropOldRuntimes();

        // Covers the enums of other files too, since messages here may use them. It has to precede
        // CompleteClasses, whose new properties use the same name for the struct itself.
        foreach (DataEnum dataEnum in set.DataEnums)
            dataEnum.UseWireForm(code);
        foreach (DataEnum dataEnum in set.DataEnums.Where(dataEnum => dataEnum.File == schema))
            dataEnum.Declare(code);

        CompleteClasses([.. InTextOrder(schema.MessageType)]);
    }

    /// <summary>Every method stands there twice, once for runtimes without ref structs.</summary>
    void DropOldRuntimes() => code.Rename(OldRuntimes(), "$1");

    void CompleteClasses(List<DescriptorProto> messages)
    {
        // The end of the text serves as a last start, so piece i runs from starts[i] to starts[i +
        // 1]; two classes give three entries.
        int[] starts = [.. ClassLine().Matches(code.Text).Select(match => match.Index), code.Text.Length];
        if (starts.Length - 1 != messages.Count)
            throw new SchemaException($"{code.Name}: error MSG2: {messages.Count} messages, but {starts.Length - 1} classes");

        var classes = new List<MessageClass>();
        for (int i = 0; i < messages.Count; i++)
        {
            var text = new SourceText(code.Name, code.Text[starts[i]..starts[i + 1]]);
            classes.Add(new MessageClass(messages[i], text, set));
            classes[i].Complete();
        }

        // The head waits until all classes are complete, because Reflect needs the names that they
        // have hidden. Its entries are taken in the order of the classes.
        int index = 0;
        var head = new SourceText(code.Name, code.Text[..starts[0]]);
        head.Replace(ReflectedProperties(), match => classes[index++].Reflect(match.Value), messages.Count);
        code.Set(head.Text + string.Concat(classes.Select(message => message.Text)));
    }

    /// <summary>
    /// A message comes before those nested in it, depth first, as the classes stand in the text: A
    /// holding B, then C, gives A, B, C. Map entries are left out because they get no class.
    /// </summary>
    static IEnumerable<DescriptorProto> InTextOrder(IEnumerable<DescriptorProto> messages) =>
        from message in messages
        where message.Options?.MapEntry != true
        from each in InTextOrder(message.NestedType).Prepend(message)
        select each;

    [GeneratedRegex(@"^ *#if !GOOGLE_PROTOBUF_REFSTRUCT_COMPATIBILITY_MODE\n(.*?)(?: *#else\n.*?)?^ *#endif\n", RegexOptions.Multiline | RegexOptions.Singleline)]
    private static partial Regex OldRuntimes();

    [GeneratedRegex(@"^ *public sealed partial class (\w+) : pb::IMessage<\1>$", RegexOptions.Multiline)]
    private static partial Regex ClassLine();

    [GeneratedRegex(@"GeneratedClrTypeInfo\(typeof\(\S+\), \S+\.Parser, (?:null|new\[\]\{[^}]*\})")]
    private static partial Regex ReflectedProperties();
}
