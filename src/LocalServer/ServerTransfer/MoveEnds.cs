using System;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.ServerTransfer;

/// <summary>A player arrives at another server, or learns that the way there is closed.</summary>
internal sealed class MoveEnds(Moves moves) : IDue
{
    public void FallDue(Subject subject, DateTime due) => moves.End(subject);
}
