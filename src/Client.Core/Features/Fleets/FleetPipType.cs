namespace Vantro.OrvexServer.Models;

/// <summary>The one thing of a fleet that the player should see at a glance.</summary>
public enum FleetPipType
{
    None = 0, HasCargo = 1, CargoFull = 2, UpgradeAvailable = 3, NoOfficers = 4, Damaged = 6, Destroyed = 7, WarpCharging = 8, Warping = 9, Impulse = 10,
    IdleInSpace = 11, Home = 12, Targeting = 13, InArmadaEligible = 14, InArmadaNotEligible = 15, CaptureNode = 16, CaptureNodeNoTakeover = 17,
    CaptureNodeTakeoverJoined = 18, InSoloArmadaEligible = 19, InSoloArmadaNotEligible = 20, InAssaultArmadaEligible = 21, InAssaultArmadaNotEligible = 22,
    InMtaEligible = 23, InMtaNotEligible = 24
}
