using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>An alliance has taken a territory.</summary>
public class TakeoverWinner(long territoryId, long winnerId, ISet<long>? participatingAllianceIds)
{
    public long TerritoryId { get; set; } = territoryId;
    public long WinnerId { get; set; } = winnerId;

    /// <summary>Null when nobody has told who took part.</summary>
    public ISet<long>? ParticipatingAllianceIds { get; set; } = participatingAllianceIds;

    public bool WasAllianceParticipating(long allianceId) => ParticipatingAllianceIds?.Contains(allianceId) == true;

    public bool IsAllianceWinner(long allianceId) => WinnerId == allianceId;
}
