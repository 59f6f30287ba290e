using System;
using System.Globalization;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>Nobody waits for more players any more, or a wave is due.</summary>
internal sealed class WaveComes(DefenceBook book, DefenceDesk desk) : IDue
{
    public void FallDue(string subject, DateTime due)
    {
        switch (book.Find(long.Parse(subject, CultureInfo.InvariantCulture)))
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
