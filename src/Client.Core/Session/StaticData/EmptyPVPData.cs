namespace Vantro.OrvexServer.Services;

/// <summary>Stands in for the limits between players' levels where the server sets none: everybody may attack everybody.</summary>
public class EmptyPVPData : IPVPBandingData<IPVPBand>
{
    static readonly IPVPBand Everybody = new MockBand();

    public int MiningPVPUnlock => 0;
    public int ShipPVPUnlock => 0;
    public int StationPVPUnlock => 0;

    public IPVPBand GetBand(int currentLevel, BandType type) => Everybody;
    public int GetUpperBound(int currentLevel, BandType type) => Everybody.UpperBand;
    public int GetLowerBound(int currentLevel, BandType type) => Everybody.LowerBand;

    class MockBand : IPVPBand
    {
        public int LowerBand => 0;
        public int UpperBand => 500;
    }
}
