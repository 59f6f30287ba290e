using System;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Challenges;

/// <summary>The time for a ship is over.</summary>
internal sealed class LadderRunsOut(Ladders ladders, AccountBook accounts) : IDue
{
    public void FallDue(Subject subject, DateTime due) => ladders.RunOut(accounts, subject.Id);
}
