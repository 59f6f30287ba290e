/*
 * Copies the refresh periods into a new list on each read, so changing the result leaves the
 * response as it was.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

public partial class StaticSyncAwayAssignmentsResponse
{
    public List<long> RefreshTimePeriodsList => RefreshTimePeriods.ToList();
}
