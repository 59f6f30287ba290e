using System;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>A hostile of a wave is where it wanted to be, or somebody may have stopped it.</summary>
internal sealed class HostileGoesOn(DeployedFleets fleets, DefenceDesk desk) : IDue
{
    public void FallDue(Subject subject, DateTime due)
    {
        if (fleets.Find(subject.Id) is { } hostile)
        {
            desk.GoOn(hostile, due);
        }
        else
        {
            desk.Miss();
        }
    }
}
