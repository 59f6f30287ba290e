using System;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>Ends a defence that is over and that everybody has seen.</summary>
internal sealed class DefendersPart(DefenceBook book, DefenceDesk desk) : IDue
{
    public void FallDue(Subject subject, DateTime due)
    {
        if (book.Find(subject.Id) is { } defence)
        {
            desk.Part(defence);
        }
    }
}
