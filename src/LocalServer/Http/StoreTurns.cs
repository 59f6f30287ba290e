using System;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Http;

/// <summary>
/// Lets one request at a time to the store, in fair turns. Whoever is signed in has a share of his own, and so has a game that joins by this folder. All others have one together: sessions and
/// lines can be made up.
/// </summary>
internal sealed class StoreTurns(Sessions sessions, ServerAddress address, ServerClock clock)
{
    private const string Strangers = "strangers";

    private readonly FairTurns _turns = new(1, clock);
    private readonly FairTurns _strangers = new(1, clock);

    /// <inheritdoc cref="Call.Place"/>
    public string PlaceOf(string session, Call call) => sessions.KnownOwner(session) ?? call.Line;

    /// <summary>Whose the request is. All strangers are one.</summary>
    public string OwnerOf(string session) => sessions.KnownOwner(session) ?? Strangers;

    public Task<T> Run<T>(string session, Call call, Func<T> work) =>
        sessions.KnownOwner(session) != null || Platform.IsOfThisFolder(call, address)
            ? _turns.Run(PlaceOf(session, call), work, call.Gone)
            : _strangers.Run(call.Line, () => _turns.Run(Strangers, work, call.Gone), call.Gone);
}
