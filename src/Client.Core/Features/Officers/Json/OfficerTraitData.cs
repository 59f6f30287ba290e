namespace Vantro.OrvexServer.Models;

public enum OfficerTraitState
{
    Missing, Locked, Unlocked
}

/// <summary>How an officer stands to a trait that an assignment asks for.</summary>
public class OfficerTraitData
{
    public OfficerTraitState State { get; set; }
    public TraitsSpec? TraitsSpec { get; set; }
}
