using System;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>The next wave of hostiles comes to a defended star, or the first one: then nobody waits for more players.</summary>
internal sealed class WaveComes(DefenceBook book, DefenceDesk desk) : IDue
{
    public void FallDue(Subject subject, DateTime due)
    {
        switch (book.Find(subject.Id))
        {
            case { State: DefenceState.Forming } defence:
                desk.Begin(defence);
                break;
            case { State: DefenceState.Ongoing } defence:
                desk.SendWave(defence);
                break;
        }
    }
}
