using System;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vantro.TrafficInspector.Protobuf;

/// <summary>How values of messages read in a line.</summary>
static class ProtobufText
{
    const string Masked = "***";

    public static string Of(object? value) => value switch
    {
        null => "",
        ByteString bytes => $"{bytes.Length} bytes",
        IMessage message => SecretMask.Apply(JsonFormatter.ToDiagnosticString(message)),
        _ => SecretMask.Apply(FormattableString.Invariant($"{value}"))
    };

    /// <summary>The value of a field, unless its name, or the name that the message gives to its value, promises a secret.</summary>
    public static string Of(FieldDescriptor field, IMessage message)
    {
        var text = Of(field.Accessor.GetValue(message));
        return text != "" && (SecretMask.IsSecret(field.Name) || field.Name == "value" && IsNamedSecret(message)) ? Masked : text;
    }

    /// <summary>The value of one of a map's keys.</summary>
    public static string Of(object key, object? value) => SecretMask.IsSecret(Of(key)) ? Masked : Of(value);

    static bool IsNamedSecret(IMessage message) =>
        message.Descriptor.FindFieldByName("name") is { FieldType: FieldType.String } name && SecretMask.IsSecret((string)name.Accessor.GetValue(message));
}
