using System;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.AllianceStarbase;

/// <summary>An alliance's station is repaired after an attack: its guns are whole again.</summary>
internal sealed class AllianceIsMended(AllianceWorks works) : IDue
{
    public void FallDue(Subject subject, DateTime due)
    {
        if (works.Find(subject) is { } job)
        {
            works.Finish(job);
        }
    }
}
