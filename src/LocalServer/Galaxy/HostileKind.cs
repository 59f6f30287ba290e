using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Galaxy;

/// <param name="Id">Also that of its name.</param>
/// <param name="Cargo">The resource that it carries.</param>
/// <param name="Crate">The kind of chest that the strongest at a camp guards.</param>
internal sealed record HostileKind(long Id, HullType Type, long Hull, int From, int To, long Cargo, long Crate);
