/*
 * Selects the player's own fleets, those of everybody else, or both.
 */
namespace Vantro.OrvexServer.Services;

public enum DeployedFleetScope
{
    LocalPlayer, NonLocalPlayer, All
}
