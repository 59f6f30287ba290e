using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Automation;

/// <summary>Who signs in to test the game: announced by the game under an id, then let in by the page that its browser opens.</summary>
internal sealed class Testers(ServerClock clock)
{
    /// <summary>Anybody can announce some, without a key: the newest stay.</summary>
    private const int Most = 100;

    private const int LongestId = 100;

    private static readonly TimeSpan s_life = TimeSpan.FromMinutes(5);

    private readonly Dictionary<string, (DateTimeOffset End, string? Token)> _announced = [];

    public void Announce(string id)
    {
        if (id.Length > LongestId)
        {
            throw Refusal.Malformed("No tester has so long an id.");
        }

        if (_announced.Count == Most)
        {
            _announced.Remove(_announced.MinBy(static entry => entry.Value.End).Key);
        }

        _announced[id] = (clock.GetUtcNow() + s_life, null);
    }

    /// <summary>False for an id that nobody has announced lately.</summary>
    public bool LetIn(string id)
    {
        if (!_announced.TryGetValue(id, out var tester) || tester.End < clock.GetUtcNow())
        {
            return false;
        }

        _announced[id] = tester with { Token = tester.Token ?? Secret.New() };
        return true;
    }

    /// <summary>The token of a tester who was let in; null until then. It is handed out once.</summary>
    public string? TakeToken(string id)
    {
        if (!_announced.TryGetValue(id, out var tester) || tester.Token is null)
        {
            return null;
        }

        _announced.Remove(id);
        return tester.Token;
    }
}
