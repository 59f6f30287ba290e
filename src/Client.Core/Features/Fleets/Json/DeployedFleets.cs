/*
 * Says which localized texts the fleets need, as one list of ids for the one category "entity".
 * Each read of ContentIdentifiers empties and refills the same inner list, so a result taken
 * earlier changes with the next read.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public partial class DeployedFleets : ICompositedData<long>
{
    readonly List<long> fleetContent = new List<long>();
    readonly List<List<long>> contentIdentifiers;

    public DeployedFleets() => contentIdentifiers = new List<List<long>> { fleetContent };

    public IList<string> LocalizationCategories { get; } = new[] { "entity" };

    /// <summary>Only fleets that the server made up for a player have names of their own to fetch.</summary>
    public List<List<long>> ContentIdentifiers
    {
        get
        {
            fleetContent.Clear();
            // Without fleets the result is still one list for the category, only empty.
            if (Fleets == null)
                return contentIdentifiers;
            foreach (DeployedFleetJSON fleet in Fleets.Values)
            {
                if (fleet is { FleetType: DeployedFleetType.Challenge or DeployedFleetType.NpcInstantiated, RefId: not null })
                    fleetContent.Add(fleet.RefId.LocaId);
            }
            return contentIdentifiers;
        }
    }
}
