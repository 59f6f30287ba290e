namespace Vantro.OrvexServer.Services;

/// <summary>The levels of the players that somebody may attack.</summary>
public interface IPVPBand
{
    int LowerBand { get; }
    int UpperBand { get; }
}
