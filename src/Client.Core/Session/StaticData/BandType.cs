namespace Vantro.OrvexServer.Services;

/// <summary>What is attacked: players' levels limit each of these attacks by itself.</summary>
public enum BandType
{
    Station, ShipInSpace, ShipMining
}
