using System;

namespace Vantro.Networking.Core;

/// <summary>Gives models and error records their times.</summary>
public interface IDateTimeFactory
{
    DateTime Parse(string s);
    DateTime UtcNow { get; }
    string LocalizedTimestamp(DateTime time);
    string UtcTimestamp(DateTime time);
}
