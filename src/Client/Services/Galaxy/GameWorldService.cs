using Vantro.Client.Core;
using Vantro.Networking.Core;

namespace Vantro.OrvexServer.Services;

[NotBuilt]
public class GameWorldService(ServerContext ctx) : GSService(ctx)
{
    public int GameWorldId => 0;
}
