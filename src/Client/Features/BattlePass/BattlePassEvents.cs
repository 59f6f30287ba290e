#nullable enable
using Vantro.Client.Core;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Orvex.Tournaments;

/// <summary>A season: its free and its premium track.</summary>
public class BattlePassEvents
{
    [NotBuilt] public EventModel? FreeEvent => null;
    [NotBuilt] public EventModel? PremiumEvent => null;
    [NotBuilt] public bool IsValid() => false;
    [NotBuilt] public bool HasPremiumBattlePass() => false;
    [NotBuilt] public bool HasEvent(long eventId) => false;
    [NotBuilt] public int GetClaimableRewardsCount() => 0;
}
