using System;
using System.Globalization;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>A hostile of a wave has waited long enough at the inner ring.</summary>
internal sealed class HostileGetsIn(DeployedFleets fleets, DefenceDesk desk) : IDue
{
    public void FallDue(string subject, DateTime due)
    {
        if (fleets.Find(long.Parse(subject, CultureInfo.InvariantCulture)) is { } hostile)
        {
            desk.GetIn(hostile);
        }
    }
}
