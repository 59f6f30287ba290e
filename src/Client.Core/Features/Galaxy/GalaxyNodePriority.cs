/*
 * Names the numbers that GalaxyNode.Priority casts from the galaxy's arrays, so the values must
 * match that data.
 */
namespace Vantro.OrvexServer.Models;

public enum GalaxyNodePriority
{
    Primary = 1, Major = 2, Minor = 3
}
