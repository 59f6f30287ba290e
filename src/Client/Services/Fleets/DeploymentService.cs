/*
 * Gives level 0 for each user id without parsing it, even for null.
 */
using Vantro.Client.Core;
using Vantro.Networking.Core;

namespace Vantro.OrvexServer.Services;

[NotBuilt]
public class DeploymentService(ServerContext ctx) : GSService(ctx)
{
    public static int ExtractNonPlayerLevel(string userId) => 0;
}
