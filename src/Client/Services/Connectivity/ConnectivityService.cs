/*
 * Offers a connectivity report that is null at each read, so readers must check for it.
 */
using Vantro.Client.Core;
using Vantro.Networking.Core;

namespace Vantro.OrvexServer.Services;

[NotBuilt]
public partial class ConnectivityService : GSService
{
    public ConnectivityService(ServerContext ctx) : base(ctx)
    {
    }

    public ConnectivityReport report => null;
}
