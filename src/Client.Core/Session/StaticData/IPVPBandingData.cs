namespace Vantro.OrvexServer.Services;

public interface IPVPBandingData<T> : IPVPBandingData
{
    /// <summary>Null for a level without a band.</summary>
    T? GetBand(int currentLevel, BandType type);
}

/// <summary>Tells from which level on players may attack each other, and whom.</summary>
public interface IPVPBandingData
{
    int MiningPVPUnlock { get; }
    int ShipPVPUnlock { get; }
    int StationPVPUnlock { get; }

    /// <summary>-1 for a level without a band.</summary>
    int GetUpperBound(int currentLevel, BandType type);

    int GetLowerBound(int currentLevel, BandType type);
}
