using System;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>A hostile of a wave has waited long enough at the inner ring.</summary>
internal sealed class HostileGetsIn(DeployedFleets fleets, DefenceDesk desk) : IDue
{
    public void FallDue(Subject subject, DateTime due)
    {
        if (fleets.Find(subject.Id) is { } hostile)
        {
            desk.GetIn(hostile);
        }
    }
}
