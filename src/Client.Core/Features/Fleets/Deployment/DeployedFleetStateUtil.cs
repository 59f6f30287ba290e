/*
 * Rules out engaging a fleet that is warping, battling or about to battle.
 */
namespace Vantro.OrvexServer.Models;

public static class DeployedFleetStateUtil
{
    public static bool CanFleetBeEngaged(DeployedFleetState state) =>
        state is not (DeployedFleetState.Warping or DeployedFleetState.Battling or DeployedFleetState.PreBattle);
}
