using System;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.ServerClash;

/// <summary>Whoever is still on the rival's server after the clash is brought home.</summary>
internal sealed class VisitEnds(Visits visits) : IDue
{
    public void FallDue(Subject subject, DateTime due) => visits.End(subject);
}
