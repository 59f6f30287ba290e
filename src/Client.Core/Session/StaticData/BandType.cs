namespace Vantro.OrvexServer.Services;

/// <summary>What is attacked.</summary>
public enum BandType
{
    Station, ShipInSpace, ShipMining
}
