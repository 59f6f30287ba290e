/*
 * Answers whether an alliance is in a system with false, whichever system id is given.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class AllianceMemberService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public bool IsAllianceInSystem(long systemId) => false;
}
