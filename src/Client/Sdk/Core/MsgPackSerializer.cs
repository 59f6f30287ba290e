using MessagePack;

namespace Halvane;

/// <summary>The packed form in which the SDK talks to its servers. What comes from there is not trusted.</summary>
public static class MsgPackSerializer
{
    static readonly MessagePackSerializerOptions Untrusted = MessagePackSerializerOptions.Standard.WithSecurity(MessagePackSecurity.UntrustedData);

    /// <summary>Makes what reads and writes a type, which takes long.</summary>
    public static void Prepare<T>() => Untrusted.Resolver.GetFormatter<T>();

    public static byte[] SerializeObject(object o) => MessagePackSerializer.Serialize(o.GetType(), o);

    public static T Deserialize<T>(byte[] buffer) => MessagePackSerializer.Deserialize<T>(buffer, Untrusted);
}
