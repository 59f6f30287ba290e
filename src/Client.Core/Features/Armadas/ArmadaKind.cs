namespace Vantro.OrvexServer.Models;

/// <summary>What an armada is for; each has a sign of its own on the map.</summary>
public enum ArmadaKind
{
    Regular = 0, Solo = 1, Assault = 2, MultiTarget = 3
}
