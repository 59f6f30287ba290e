/*
 * Tells the two groups apart; Max comes last and equals their number, 2.
 */
namespace Vantro.OrvexServer.Services;

public enum DeployedFleetSegment
{
    LocalPlayer, NonLocalPlayer, Max
}
