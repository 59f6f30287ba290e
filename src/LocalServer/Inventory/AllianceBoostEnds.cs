using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Inventory;

/// <summary>An alliance's boost is over. The subject is the alliance and, after a space, the place.</summary>
internal sealed class AllianceBoostEnds(AllianceBoosts boosts) : IDue
{
    public void FallDue(Subject subject, DateTime due)
    {
        var ids = subject.Text.Split(' ').Select(static id => long.Parse(id, CultureInfo.InvariantCulture)).ToList();
        boosts.End(ids[0], ids[1]);
    }
}
