using Vantro.Client.Core;
using Vantro.Networking.Core;

namespace Vantro.OrvexServer.Services;

public class AllianceMemberService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public bool IsAllianceInSystem(long systemId) => false;
}
