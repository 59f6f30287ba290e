using System;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Missions;

/// <summary>A fleet at its mine has what a mission asks for. Whoever waits for it hears of it.</summary>
internal sealed class HoldIsFull(GamePush push) : IDue
{
    public void FallDue(Subject subject, DateTime due) => push.AskToSync(subject);
}
