/*
 * Numbers the depths so that deeper is greater, as FilterByDepth needs.
 */
namespace Vantro.OrvexServer.Models;

public enum NodeDepth
{
    Galaxy = 1, SolarSystem = 2, PlanetSystem = 4, Starbase = 8
}
