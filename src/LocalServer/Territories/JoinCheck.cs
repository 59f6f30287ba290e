using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Territories;

/// <summary>What a player's alliance needs to join a fight, and whether it is so.</summary>
/// <param name="IsHome">Whether the player is on the server of the alliance.</param>
/// <param name="HasRoom">It has an emissary there, or could send one more.</param>
/// <param name="CanPay">By resource.</param>
internal sealed record JoinCheck(long Alliance, bool IsHome, bool IsAllowed, bool IsNextTo, bool HasRoom, bool IsOn, IReadOnlyDictionary<long, bool> CanPay)
{
    /// <summary>Why the player can't join; null for whoever can.</summary>
    public Refusal? WhyNot =>
        !IsHome ? TerritoryRefused.Away()
        : !IsAllowed ? AllianceRefused.NotAllowed()
        : !IsOn ? TerritoryRefused.NotNow()
        : !IsNextTo ? TerritoryRefused.TooFar()
        : !HasRoom ? TerritoryRefused.NoRoom()
        : CanPay.Values.Any(can => !can) ? AllianceRefused.BankIsShort() : null;
}
