/*
 * Compares the owner's level with bounds that depend on the player's level and on where the fleet
 * is, anew at each read.
 */
namespace Vantro.OrvexServer.Models;

/// <summary>Whether the local player's level allows an attack on a fleet.</summary>
public class DeployedFleetPVPBandHelper(UserProfile? playerProfile, FleetDeployedData fleetDeployedData, IPVPBandingData<IPVPBand> pvpBandingData)
{
    public bool IsFleetInAttackBand
    {
        get
        {
            // Fleets without an owner, and those of Npc or Marauder profiles, have no level
            // limits.
            if (fleetDeployedData.User is not { ProfileType: not (UserProfileDataType.Npc or UserProfileDataType.Marauder) } owner)
                return true;
            // Both sides must have reached the unlock level.
            if (owner.Level < pvpBandingData.ShipPVPUnlock || playerProfile == null || playerProfile.Level < pvpBandingData.ShipPVPUnlock)
                return false;

            var band = fleetDeployedData.CurrentState == DeployedFleetState.Docked ? BandType.ShipMining : BandType.ShipInSpace;
            // Both bounds are inclusive.
            return owner.Level >= pvpBandingData.GetLowerBound(playerProfile.Level, band) && owner.Level <= pvpBandingData.GetUpperBound(playerProfile.Level, band);
        }
    }
}
