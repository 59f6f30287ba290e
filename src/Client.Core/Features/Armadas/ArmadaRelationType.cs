namespace Vantro.OrvexServer.Models;

/// <summary>How an armada stands to the local player; the map colours it by that.</summary>
public enum ArmadaRelationType
{
    Unknown = -1,
    OwnedByLocalPlayer,
    OwnedByLocalPlayerAlliance,
    Neutral,
    HostileToLocalPlayer,
    HostileToLocalPlayerAlliance,
    OwnedByLocalPlayerSolo,
    OwnedByLocalPlayerAllianceSolo,
    HostileToLocalPlayerSolo,
    HostileToLocalPlayerAllianceSolo,
}
