using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Which conditions an alliance meets to join the fight for a territory.</summary>
public class CanJoinTakeoverData
{
    public long TerritoryId { get; set; }
    public long AllianceId { get; set; }
    public bool Rank { get; set; }
    public bool Adjacent { get; set; }
    public bool Emissary { get; set; }
    public bool ActiveTakeover { get; set; }
    public bool InHomeServer { get; set; }

    /// <summary>Whether there is enough of each.</summary>
    public IDictionary<long, bool>? Resources { get; set; }

    /// <summary>An answer that the client gives itself.</summary>
    public static CanJoinTakeoverData CreateSyntheticCanJoinTakeoverData(long territoryId, bool rank, bool adjacent, bool emissary, bool activeTakeover,
        bool inHomeServer) => new()
        {
            TerritoryId = territoryId, Rank = rank, Adjacent = adjacent, Emissary = emissary, ActiveTakeover = activeTakeover, InHomeServer = inHomeServer,
            Resources = new Dictionary<long, bool>()
        };

    public bool CanJoin() => Rank && Adjacent && Emissary && ActiveTakeover && InHomeServer && Resources?.Values.All(static isMet => isMet) == true;
}
