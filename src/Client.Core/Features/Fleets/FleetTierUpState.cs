namespace Vantro.OrvexServer.Models;

public enum FleetTierUpState
{
    None, TieringUp, TierUpReadyToCollect
}
