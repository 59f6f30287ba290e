using System.Collections.Generic;

namespace Vantro.Engine.Login.Core;

/// <summary>Events of the login, and where the player came from.</summary>
public interface IAnalyticsAdapter
{
    string Name { get; }
    string Token { get; }
    string Referrer { get; }
    string Campaign { get; }
    bool AnalyticsEnabled { get; }

    void PostEvent(string eventName, Dictionary<string, object?> parameters);
}
