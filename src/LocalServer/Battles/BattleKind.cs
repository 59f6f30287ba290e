namespace Orvex.LocalServer.Battles;

/// <summary>The numbers are those that clients know.</summary>
internal enum BattleKind
{
    Fleet = 0,
    Station = 1,
    HostileAttacked = 5,
    HostileWasAttacked = 6,
    ArmadaAgainstStation = 7,
    ArmadaAgainstHostile = 8,
    ArmadaAgainstCommonStation = 10,
    Hazard = 12,
}
