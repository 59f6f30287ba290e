/*
 * Encode writes a batch as an array whose members are known by position alone, with the events as
 * nested arrays and parameters and context as maps. The private Write handles values of mixed type
 * and calls itself for maps and lists. IsBatch and WithDeviceToken go over such a payload without
 * building objects: one checks that it is complete, the other replaces its first member. A change
 * to the order or number of members has to be made in all of these, and files already stored still
 * have the old layout.
 */
using System;
using System.Buffers;
using System.Collections;
using MessagePack;

namespace Halvane;

/// <summary>Batches as they are kept and sent: MessagePack, each record a list of its members.</summary>
public static class BatchFormat
{
    /// <summary>
    /// Both counts must equal the number of values Encode writes after the header, or a reader
    /// takes what follows for something else.
    /// </summary>
    const int BatchMembers = 7;
    const int EventMembers = 6;

    public static byte[] Encode(EventBatch batch)
    {
        var buffer = new ArrayBufferWriter<byte>();
        var writer = new MessagePackWriter(buffer);
        writer.WriteArrayHeader(BatchMembers);
        writer.Write(batch.DeviceToken);
        writer.Write(batch.Session);
        writer.Write(batch.Sequence);
        writer.Write(batch.BuildType);
        writer.WriteArrayHeader(batch.Events.Count);
        foreach (var happened in batch.Events)
        {
            writer.WriteArrayHeader(EventMembers);
            writer.Write(happened.Time);
            writer.Write(happened.Priority);
            writer.Write(happened.EventType);
            writer.Write(happened.Name);
            writer.Write(happened.DupeIndex);
            Write(ref writer, happened.Parameters);
        }

        writer.Write(batch.EventSource);
        Write(ref writer, batch.Context);
        writer.Flush();
        return buffer.WrittenSpan.ToArray();
    }

    /// <summary>
    /// Gives a bare map, not a batch; IsBatch says no to it.
    /// </summary>
    public static byte[] Encode(IDictionary values)
    {
        var buffer = new ArrayBufferWriter<byte>();
        var writer = new MessagePackWriter(buffer);
        Write(ref writer, values);
        writer.Flush();
        return buffer.WrittenSpan.ToArray();
    }

    /// <summary>Whether it is a whole batch. A file may hold the half of one.</summary>
    public static bool IsBatch(byte[] payload)
    {
        try
        {
            var reader = new MessagePackReader(payload);
            if (reader.ReadArrayHeader() != BatchMembers)
                return false;
            // Skipping goes through nested values too, so a payload that was cut short throws and
            // counts as no batch. Bytes left over after the last member make it fail as well. The
            // types of the members aren't checked.
            for (var member = 0; member < BatchMembers; member++)
                reader.Skip();
            return reader.End;
        }
        catch (Exception e) when (e is MessagePackSerializationException or System.IO.EndOfStreamException or InvalidOperationException)
        {
            return false;
        }
    }

    /// <summary>Makes the same batch for the device that is known by now. Throws when the payload is no batch.</summary>
    public static byte[] WithDeviceToken(byte[] payload, string deviceToken)
    {
        var reader = new MessagePackReader(payload);
        if (reader.ReadArrayHeader() != BatchMembers)
            throw new MessagePackSerializationException("This is no batch of events.");

        reader.Skip();
        // Where the second member begins. With a null token this is 2: one byte for the array
        // header and one for nil.
        var rest = (int)reader.Consumed;
        // The copy below doesn't need this; it makes a damaged payload throw here instead of being
        // stored as a whole batch.
        for (var member = 1; member < BatchMembers; member++)
            reader.Skip();

        var buffer = new ArrayBufferWriter<byte>(payload.Length + deviceToken.Length);
        var writer = new MessagePackWriter(buffer);
        writer.WriteArrayHeader(BatchMembers);
        writer.Write(deviceToken);
        // Copied as bytes, so session, sequence and events stay exactly as they were first
        // encoded.
        writer.WriteRaw(payload.AsSpan(rest));
        writer.Flush();
        return buffer.WrittenSpan.ToArray();
    }

    static void Write(ref MessagePackWriter writer, object? value)
    {
        switch (value)
        {
            case null:
                writer.WriteNil();
                break;
            case string text:
                // Addresses and error texts may name a session.
                writer.Write(SecretMask.Apply(text));
                break;
            case bool flag:
                writer.Write(flag);
                break;
            case float number:
                writer.Write(number);
                break;
            case double number:
                writer.Write(number);
                break;
            // Enums go out by name, so renaming a member changes what is sent, while renumbering
            // doesn't.
            case Enum member:
                writer.Write(member.ToString());
                break;
            // Kept apart from the other integers because Convert.ToInt64 throws for values above
            // long.MaxValue.
            case ulong number:
                writer.Write(number);
                break;
            case sbyte or byte or short or ushort or int or uint or long:
                writer.Write(Convert.ToInt64(value));
                break;
            // A dictionary is an ICollection too, so maps must be caught before lists. Keys have
            // to be strings; others make the cast throw.
            case IDictionary map:
                writer.WriteMapHeader(map.Count);
                foreach (DictionaryEntry entry in map)
                {
                    writer.Write((string)entry.Key);
                    Write(ref writer, entry.Value);
                }

                break;
            case ICollection list:
                writer.WriteArrayHeader(list.Count);
                foreach (var item in list)
                    Write(ref writer, item);
                break;
            default:
                // Other types, such as decimal or DateTime, become an empty array: the value is
                // lost, but the number of values still agrees with the header.
                writer.WriteArrayHeader(0);
                break;
        }
    }
}
