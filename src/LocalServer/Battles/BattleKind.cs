namespace Orvex.LocalServer.Battles;

/// <summary>As the client counts them.</summary>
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
