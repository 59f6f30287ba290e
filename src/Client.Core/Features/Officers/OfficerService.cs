using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class OfficerService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt]
    public List<Officer> CreateSyntheticOfficers(IList<OfficerData> officers, DeployedFleetType fleetType, long fleetId, IdRefs fallbackIdRefs, int fallbackLevel) => [];
    [NotBuilt]
    public List<Officer> CreateSyntheticOfficers(IDictionary<int, OfficerData> officers, DeployedFleetType fleetType, long fleetId, IdRefs fallbackIdRefs, int fallbackLevel) => [];

    [NotBuilt]
    public void PopulateOfficerByRef(long officerId, ref Officer officer)
    {
    }

    [NotBuilt] public int CurrentTotalOfficerLevel => 0;
}
