using System;

namespace Orvex.LocalServer.Accounts;

/// <summary>A person's account on one server instance. Its id is the user id of the game server and of chat.</summary>
/// <param name="Instance">The server on which the player is now, with station and fleets.</param>
/// <param name="Home">The server to which the player belongs, with alliance and rank. Another one than <paramref name="Instance"/> only during an event that is played elsewhere.</param>
internal sealed record Player(string Id, string Master, int Instance, string Name, string Language, bool AcceptedTerms, string Created, int Home)
{
    public const int FirstInstance = 1;

    public const string Country = "GB";

    /// <summary>Begins the master accounts of those whom the server plays itself.</summary>
    public const string ServerMaster = "server ";

    public bool IsAway => Instance != Home;

    public bool IsPlayedByServer => Master.StartsWith(ServerMaster, StringComparison.Ordinal);

    /// <summary>Whether the player is in the first hour. It has enough to see, so messages wait until it is over.</summary>
    public bool IsNewAt(DateTime time) => WireTime.Read(Created) + TimeSpan.FromHours(1) > time;
}
