using System;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Hostiles;

/// <summary>
/// Another hostile takes the place of a destroyed one. Whoever destroys it plans this for its id and removes the fleet; until then the place at the camp
/// stays empty.
/// </summary>
internal sealed class HostileReturns(Camps camps, StarMap map, GamePush push) : IDue
{
    public void FallDue(Subject subject, DateTime due)
    {
        var id = subject.Id / 10;
        if (map.FindBody(id % 1_000_000).System is { } system && push.IsWatched((int)(id / 1_000_000), system.Id))
        {
            camps.Wake((int)(id / 1_000_000), system);
        }
    }
}
