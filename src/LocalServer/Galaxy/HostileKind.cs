using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Galaxy;

/// <param name="Id">Also that of its name.</param>
/// <param name="Cargo">The resource that it carries.</param>
internal sealed record HostileKind(long Id, HullType Type, long Hull, int From, int To, long Cargo);
