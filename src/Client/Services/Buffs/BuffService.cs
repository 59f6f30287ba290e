using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

[NotBuilt]
public class BuffService(ServerContext ctx) : GSService(ctx);
