using System;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Challenges;

/// <summary>The time for a ship is over.</summary>
internal sealed class LadderRunsOut(Ladders ladders, AccountBook accounts) : IDue
{
    public void FallDue(string subject, DateTime due) => ladders.RunOut(accounts, long.Parse(subject, CultureInfo.InvariantCulture));
}
