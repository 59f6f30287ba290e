using MessagePack;
using MessagePack.Resolvers;

namespace Orvex.LocalServer.Sinks;

/// <summary>Writes and reads what the collector of analytics speaks: MessagePack, as lists without names.</summary>
internal static class Collected
{
    public static MessagePackSerializerOptions Format { get; } = MessagePackSerializerOptions.Standard
        .WithResolver(CompositeResolver.Create(PrimitiveObjectResolver.Instance, StandardResolver.Instance))
        .WithSecurity(MessagePackSecurity.UntrustedData);

    public static Http.Reply Reply(params object?[] members) => new(200, "application/x-msgpack", MessagePackSerializer.Serialize(members, Format));
}
