using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class MissionsService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public bool HasCompletedMission(long missionId) => false;
    [NotBuilt] public List<IMission> GetSystemActiveMissions(long systemId) => [];
}
