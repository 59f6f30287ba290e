using System;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Hails;

/// <summary>A fleet was greeted by another one. Someone whom the server plays answers, if there is one.</summary>
internal sealed class NeighbourAnswers(DeployedFleets fleets, AccountBook accounts, Greetings greetings) : IDue
{
    public void FallDue(Subject greeter, DateTime due)
    {
        if (fleets.Find(greeter.Id) is not { } from)
        {
            return;
        }

        var neighbour = fleets.In(from.Instance, from.System).Find(fleet => accounts.Find(fleet.Owner) is { IsPlayedByServer: true } && greetings.CanSend(fleet));
        if (neighbour != null)
        {
            greetings.Answer(neighbour);
        }
    }
}
