using System;

namespace Orvex.LocalServer.Accounts;

/// <summary>A person's account on one server instance. Its id is the user id of the game server and of chat.</summary>
/// <param name="Instance">The server on which he is now: there are his station and his fleets.</param>
/// <param name="Home">The server to which he belongs, with his alliance and his rank. Another one than <paramref name="Instance"/> only while an event has taken him away.</param>
internal sealed record Player(string Id, string Master, int Instance, string Name, string Language, bool AcceptedTerms, string Created, int Home)
{
    public const int FirstInstance = 1;

    public const string Country = "GB";

    /// <summary>Begins the master accounts of those whom the server plays itself.</summary>
    public const string ServerMaster = "server ";

    public bool IsAway => Instance != Home;

    public bool IsPlayedByServer => Master.StartsWith(ServerMaster, StringComparison.Ordinal);

    /// <summary>Whether he is in his first hour. It has enough to see, so messages wait until it is over.</summary>
    public bool IsNewAt(DateTime time) => WireTime.Read(Created) + TimeSpan.FromHours(1) > time;
}
