using Google.Protobuf.Collections;

namespace Vantro.OrvexServer.Models;

public partial class StaticSyncPvPBandingResponse : IPVPBandingData<IPVPBand>
{
    public int MiningPVPUnlock => MiningUnlock;
    public int ShipPVPUnlock => ShipUnlock;
    public int StationPVPUnlock => StationUnlock;

    /// <summary>Element i is the band of a player of level i; nobody has level 0.</summary>
    public IPVPBand? GetBand(int currentLevel, BandType type)
    {
        RepeatedField<PvPBandingLevel> levels;
        switch (type)
        {
            case BandType.Station or BandType.ShipInSpace:
                levels = PvpBandingLevels;
                break;
            case BandType.ShipMining:
                levels = PvpBandingMiningLevels;
                break;
            default:
                Debug.LogErrorFormat("Cannot get PVP band as the type {0} is not supported.", type);
                return null;
        }

        return currentLevel > 0 && currentLevel < levels.Count ? levels[currentLevel] : null;
    }

    public int GetUpperBound(int currentLevel, BandType type) => GetBand(currentLevel, type)?.UpperBand ?? -1;

    public int GetLowerBound(int currentLevel, BandType type) => GetBand(currentLevel, type)?.LowerBand ?? -1;
}
