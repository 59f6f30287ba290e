using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;

namespace Vantro.OrvexPlatform.Services;

[NotBuilt]
public abstract class PlatformUserProfileService(ServerContext ctx) : GSService(ctx)
{
    public void RequestPlatformPlayerProfiles(List<string> userIds)
    {
    }
}
