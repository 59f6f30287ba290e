using System;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>A player has had the time to read how a defence ended.</summary>
internal sealed class EndIsRead(DefenceBook book) : IDue
{
    public void FallDue(Subject subject, DateTime due) => book.ForgetEnd(subject);
}
