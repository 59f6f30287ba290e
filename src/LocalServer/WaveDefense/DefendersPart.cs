using System;
using System.Globalization;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>Ends a defence that is over and that everybody has seen.</summary>
internal sealed class DefendersPart(DefenceBook book, DefenceDesk desk) : IDue
{
    public void FallDue(string subject, DateTime due)
    {
        if (book.Find(long.Parse(subject, CultureInfo.InvariantCulture)) is { } defence)
        {
            desk.Part(defence);
        }
    }
}
