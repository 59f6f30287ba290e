/*
 * Finds the first active service with the given id by a linear scan; data is null when none
 * matches.
 */
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

public partial class ActiveTerritoryService
{
    public bool TryGetService(long serviceId, [NotNullWhen(true)] out ActiveTerritoryServiceItem? data) =>
        (data = Services.FirstOrDefault(service => service.ServiceId == serviceId)) != null;
}
