using System;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Notifications;

/// <summary>A game that is still there has shown its player by now what was in their crates.</summary>
internal sealed class NoticesAreSeen(Notices notices) : IDue
{
    public void FallDue(Subject subject, DateTime due) => notices.ForgetSeen(subject, due);
}
