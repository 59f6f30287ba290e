using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public partial class StaticSyncAwayAssignmentsResponse
{
    public List<long> RefreshTimePeriodsList => RefreshTimePeriods.ToList();
}
