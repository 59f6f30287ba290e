/*
 * Holds one process-wide OptimisedGalaxy in a static property, which is null until assigned.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class GalaxyNode
{
    public static OptimisedGalaxy Galaxy { get; set; }
}
