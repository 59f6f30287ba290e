/*
 * Adds no members of its own to what GSService gives it.
 */
using Vantro.Client.Core;
using Vantro.Networking.Core;

namespace Vantro.OrvexServer.Services;

[NotBuilt]
public class StrikeService(ServerContext ctx) : GSService(ctx);
