/*
 * Turns XML into protobuf messages by looking up each attribute and element name in the message's
 * descriptor. Fill handles one element: SetPlain takes its attributes, and Add its children, for
 * which it makes inner messages and calls Fill again, down to the leaves. Value converts the text
 * by the field's type. What doesn't fit is reported to the TableFile with its place, and reading
 * goes on, so one run finds many faults; the caller has to call Check on the file before using the
 * message.
 */
using System;
using System.Collections;
using System.Globalization;
using System.Linq;
using System.Xml.Linq;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.GameData;

/// <summary>
/// Fills a message from XML that bears its field names: plain fields are attributes, lists of them separated by blanks, maps of them as
/// "key:value"; messages are elements, which a map knows by their first attribute, or else by "key". A map entry whose value holds blanks is an element with "value".
/// </summary>
internal sealed class MessageReader(TableFile file)
{
    private const string KeyAttribute = "key";
    private const string ValueAttribute = "value";

    public void Fill(IMessage message, XElement element, bool inMap = false)
    {
        // The "key" of a map entry belongs to the map around the message, so it isn't looked up as
        // a field. Outside a map it is a name like any other.
        foreach (var attribute in element.Attributes().Where(attribute => !(inMap && attribute.Name == KeyAttribute)))
        {
            if (Find(message, attribute.Name.LocalName, attribute) is { } field)
            {
                SetPlain(message, field, attribute);
            }
        }

        foreach (var child in element.Elements())
        {
            if (Find(message, child.Name.LocalName, child) is { } field)
            {
                Add(message, field, child);
            }
        }
    }

    /// <summary>
    /// Parsing no bytes gives a message with every field at its default, which needs nothing but
    /// the descriptor.
    /// </summary>
    private static IMessage New(MessageDescriptor type) => type.Parser.ParseFrom(ByteString.Empty);

    /// <summary>
    /// Names are those of the proto definition, such as "id_refs", not the C# properties. An
    /// unknown one is reported, and the null makes Fill skip it.
    /// </summary>
    private FieldDescriptor? Find(IMessage message, string name, XObject place)
    {
        var field = message.Descriptor.FindFieldByName(name);
        if (field == null)
        {
            file.Fault(place, $"{message.Descriptor.Name} has no field \"{name}\".");
        }

        return field;
    }

    private void SetPlain(IMessage message, FieldDescriptor field, XAttribute attribute) => Try(attribute, message, field, () =>
    {
        var words = attribute.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (field.IsMap)
        {
            var entries = (IDictionary)field.Accessor.GetValue(message);
            // "3:10 4:20" becomes the entries 3 to 10 and 4 to 20. A word without a colon has no
            // pair[1], and a key that comes twice is refused by Add; Try reports both.
            foreach (var pair in words.Select(word => word.Split(':')))
            {
                entries.Add(Value(Key(field), pair[0]), Value(ValueOf(field), pair[1]));
            }
        }
        else if (field.IsRepeated)
        {
            var values = (IList)field.Accessor.GetValue(message);
            Array.ForEach(words, word => values.Add(Value(field, word)));
        }
        else
        {
            // A single field takes the whole text, blanks included, so a sentence stays in one
            // piece.
            field.Accessor.SetValue(message, Value(field, attribute.Value));
        }
    });

    private void Add(IMessage message, FieldDescriptor field, XElement element)
    {
        // For a map this is the field of its values, so that the steps below treat map values and
        // other fields alike.
        var content = field.IsMap ? ValueOf(field) : field;
        var plain = field.IsMap ? element.Attribute(ValueAttribute) : null;
        // An element holds a message, or a map entry with "value". Any other plain field has to be
        // written as an attribute.
        if (content.FieldType != FieldType.Message && plain == null)
        {
            file.Fault(element, $"{message.Descriptor.Name}.{field.Name} is an attribute.");
            return;
        }

        Try(element, message, field, () =>
        {
            var value = content.FieldType == FieldType.Message ? New(content.MessageType) : Value(content, plain!.Value);
            if (value is IMessage inner)
            {
                // Filling comes first, so that what follows from the row can see its id and leaves
                // "id_refs" alone where the XML gives them. Faults inside are caught by the inner
                // calls of Try, which know the narrower place.
                Fill(inner, element, field.IsMap);
                AddWhatFollows(inner);
            }

            // The entry's key is its "key", or else the first attribute: one that begins with
            // id="7" is known by 7, and 7 is its id too. With "value" the first attribute isn't
            // used, since it may be the value itself.
            if (field.IsMap)
            {
                ((IDictionary)field.Accessor.GetValue(message)).Add(Value(Key(field), (element.Attribute(KeyAttribute) ?? (plain == null ? element.FirstAttribute : null))?.Value ?? ""), value);
            }
            else if (field.IsRepeated)
            {
                ((IList)field.Accessor.GetValue(message)).Add(value);
            }
            else
            {
                field.Accessor.SetValue(message, value);
            }
        });
    }

    /// <summary>
    /// A row's texts and picture have its own number, and those of an effect the number of what it changes. Slots have none, or say whose.
    /// What an effect multiplies is shown as a percentage.
    /// </summary>
    private static void AddWhatFollows(IMessage row)
    {
        // The number counts only if its field is a signed 64-bit one. A row with id 7 and no
        // "id_refs" gets 7 for both text and picture.
        if (row is not SlotSpec && row.Descriptor.FindFieldByName("id_refs") is { } names && names.Accessor.GetValue(row) == null
            && row.Descriptor.FindFieldByName(row is BuffSpec ? "modifier_code" : "id")?.Accessor.GetValue(row) is long number)
        {
            names.Accessor.SetValue(row, new IdRefs { LocaId = number, ArtId = number });
        }

        // Compares the numbers of the enum, so the operations from MultiplyAdd upwards count as
        // multiplying. This overrides what the XML says about the percentage.
        if (row is BuffSpec { Op: >= BuffOperation.MultiplyAdd } effect)
        {
            effect.ShowPercentage = true;
        }
    }

    private void Try(XObject place, IMessage message, FieldDescriptor field, Action fill)
    {
        // Catches just what unfitting text causes in conversions and collections; other exceptions
        // are errors in the program and go through.
        try
        {
            fill();
        }
        catch (Exception exception) when (exception is FormatException or OverflowException or ArgumentException or IndexOutOfRangeException)
        {
            // An element would print itself with all its content, so only its tag is named. An
            // attribute prints as name and value.
            var what = place is XElement element ? $"<{element.Name}>" : place.ToString();
            file.Fault(place, $"{what} doesn't fit {message.Descriptor.Name}.{field.Name}, a {field.FieldType}: {exception.Message}");
        }
    }

    /// <summary>
    /// Protobuf treats a map as a list of entry messages, in which field 1 is the key and field 2
    /// the value.
    /// </summary>
    private static FieldDescriptor Key(FieldDescriptor map) => map.MessageType.FindFieldByNumber(1);

    private static FieldDescriptor ValueOf(FieldDescriptor map) => map.MessageType.FindFieldByNumber(2);

    /// <summary>
    /// Numbers and dates read the same under any culture. Enum values go by their proto names. A
    /// time without a zone is taken as UTC, which Timestamp demands. Durations follow TimeSpan:
    /// "00:05:00" is five minutes, but a bare "5" is five days. Types without a case end as a fault
    /// by way of Try.
    /// </summary>
    private static object Value(FieldDescriptor field, string text) => field.FieldType switch
    {
        FieldType.String => text,
        FieldType.Bool => bool.Parse(text),
        FieldType.Double => double.Parse(text, CultureInfo.InvariantCulture),
        FieldType.Float => float.Parse(text, CultureInfo.InvariantCulture),
        FieldType.Int32 or FieldType.SInt32 or FieldType.SFixed32 => int.Parse(text, CultureInfo.InvariantCulture),
        FieldType.Int64 or FieldType.SInt64 or FieldType.SFixed64 => long.Parse(text, CultureInfo.InvariantCulture),
        FieldType.UInt32 or FieldType.Fixed32 => uint.Parse(text, CultureInfo.InvariantCulture),
        FieldType.UInt64 or FieldType.Fixed64 => ulong.Parse(text, CultureInfo.InvariantCulture),
        FieldType.Enum => System.Enum.ToObject(field.EnumType.ClrType, (field.EnumType.FindValueByName(text) ?? throw new FormatException()).Number),
        FieldType.Message when field.MessageType.ClrType == typeof(Timestamp) =>
            Timestamp.FromDateTime(DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal)),
        FieldType.Message when field.MessageType.ClrType == typeof(Duration) => Duration.FromTimeSpan(TimeSpan.Parse(text, CultureInfo.InvariantCulture)),
        _ => throw new FormatException(),
    };
}
