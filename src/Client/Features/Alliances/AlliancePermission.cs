namespace Vantro.Orvex.Alliances;

/// <summary>The numbers are the server's.</summary>
public enum AlliancePermission
{
    RelocateAllianceStarbase = 21
}
